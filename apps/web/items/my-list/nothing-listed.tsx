import { useLocale } from "use-intl";
import { ListIcon } from "../../icons";
import { useTranslations } from "../../messages";
import { AppLink } from "../../navigation/app-link";
import { Button, buttonLook, EmptyState, Panel } from "../../ui";
import { type MyListView, NO_FILTERS } from "./my-list-view";
import type { MyList } from "./use-my-list";

export function NothingListed({ view, change }: { view: MyListView } & Pick<MyList, "change">) {
  const t = useTranslations("common.myList.empty");
  const locale = useLocale();
  const isFiltered = view.q !== "" || view.type !== "" || view.folder !== "" || view.due !== "";
  const clear = (
    <Button type="button" size="lg" onClick={() => change(NO_FILTERS)}>
      {t("clear")}
    </Button>
  );
  const browse = (
    <AppLink href={`/${locale}/items`} {...buttonLook({ size: "lg" })}>
      {t("browse")}
    </AppLink>
  );
  return (
    <Panel className="max-sm:bg-transparent max-sm:shadow-none">
      <EmptyState
        icon={<ListIcon size={32} strokeWidth={1.4} />}
        line={t(isFiltered ? "filtered" : view.tab)}
        action={isFiltered ? clear : view.tab === "open" && browse}
      />
    </Panel>
  );
}
