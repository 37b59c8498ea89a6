import { useLocale } from "use-intl";
import { ListIcon } from "../../icons";
import { useTranslations } from "../../messages";
import { AppLink } from "../../navigation/app-link";
import { Button, buttonLook, EmptyState } from "../../ui";
import { EVERY_ITEM, type ItemsView, itemsAddress } from "./items-view";
import type { ItemsSearch } from "./use-items-search";

/** Says why nothing is there, and leads on. */
export function NoItems({ view, change }: { view: ItemsView } & Pick<ItemsSearch, "change">) {
  const t = useTranslations("common");
  const locale = useLocale();
  const addressOf = (other: ItemsView) => itemsAddress.write(locale, { ...other, offset: 0 });
  const isFiltered = addressOf(view) !== addressOf(EVERY_ITEM);
  const isSearched = isFiltered && addressOf({ ...view, q: "" }) === addressOf(EVERY_ITEM);
  const icon = <ListIcon size={32} strokeWidth={1.4} />;
  if (!isFiltered)
    return (
      <EmptyState
        icon={icon}
        line={t("items.empty")}
        action={
          <AppLink href={`/${locale}/meetings`} {...buttonLook({ size: "lg" })}>
            {t("items.viewSessions")}
          </AppLink>
        }
      />
    );
  return (
    <EmptyState
      icon={icon}
      line={isSearched ? t("items.noResults", { q: view.q }) : t("myList.empty.filtered")}
      action={
        <Button type="button" size="lg" onClick={() => change(EVERY_ITEM)}>
          {t(isSearched ? "items.clearSearch" : "myList.empty.clear")}
        </Button>
      }
    />
  );
}
