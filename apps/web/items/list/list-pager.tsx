import type { ItemPage } from "@rurove/api-client/resources/items";
import { useTranslations } from "../../messages";
import { Pager } from "../../ui";

interface ListPagerProps {
  page: ItemPage<unknown>;
  onTurn: (offset: number) => void;
}

export function ListPager({ page: { items, total, limit, offset }, onTurn }: ListPagerProps) {
  const t = useTranslations("common.items");
  return (
    <Pager
      label={t("pagination")}
      page={Math.floor(offset / limit) + 1}
      pageCount={Math.ceil(total / limit)}
      onTurn={(page) => onTurn((page - 1) * limit)}
      previousLabel={t("previous")}
      nextLabel={t("next")}
    >
      {t("pageSummary", { from: offset + 1, to: Math.min(offset + items.length, total), total })}
    </Pager>
  );
}
