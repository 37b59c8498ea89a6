import type { ItemPage } from "@rurove/api-client/resources/items";
import { useTranslations } from "../../messages";
import { Pager } from "../../ui";

interface ListPagerProps {
  page: ItemPage<unknown>;
  onTurn: (offset: number) => void;
}

export function ListPager({ page: { items, total, limit, offset }, onTurn }: ListPagerProps) {
  const t = useTranslations("common.items");
  const pageCount = Math.ceil(total / limit);
  return (
    <Pager
      label={t("pagination")}
      // An old link may lead behind the end; the way back is the page that is the last one now.
      page={Math.min(Math.floor(offset / limit), pageCount) + 1}
      pageCount={pageCount}
      onTurn={(page) => onTurn((page - 1) * limit)}
      previousLabel={t("previous")}
      nextLabel={t("next")}
    >
      {t("pageSummary", { from: offset + 1, to: Math.min(offset + items.length, total), total })}
    </Pager>
  );
}
