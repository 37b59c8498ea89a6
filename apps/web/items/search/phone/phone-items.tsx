import { useRef, useState } from "react";
import { useLocale } from "use-intl";
import { FiltersIcon } from "../../../icons";
import { useIsHere } from "../../../lib/use-is-here";
import { useTranslations } from "../../../messages";
import { navigateTo } from "../../../navigation/hash-router";
import { setSaved } from "../../../saved-items/set-saved";
import { BodyLayer, Button, Chip, ChipStrip, CountBadge, Snackbar, truncateTitle } from "../../../ui";
import { ListSkeleton } from "../../items-skeleton";
import { ListBody } from "../../list/list-body";
import { ListPager } from "../../list/list-pager";
import { useListNotice } from "../../list/use-list-notice";
import { ITEM_TABS } from "../items-view";
import { NoItems } from "../no-items";
import { StatusNote } from "../status-note";
import type { ItemsSearch } from "../use-items-search";
import { FilterItemsSheet } from "./filter-items-sheet";
import { ItemCard, type SavedChange } from "./item-card";
import { ItemSheet } from "./item-sheet";

export function PhoneItems({ search }: { search: ItemsSearch }) {
  const { view, shown, isPending, isPastEnd, change, found, folders } = search;
  const t = useTranslations("common");
  const locale = useLocale();
  const filterButton = useRef<HTMLButtonElement>(null);
  const [isFiltering, setFiltering] = useState(false);
  const [opened, setOpened] = useState<{ id: string; opener: HTMLElement } | null>(null);
  const notice = useListNotice();
  const isHere = useIsHere();
  const filterCount = [view.q, view.folder, view.from, view.to].filter(Boolean).length;
  const sheetItem = opened && found.data?.items.find(({ id }) => id === opened.id);

  const tell: SavedChange = ({ id, title }, isSaved, hasAgreed) => {
    const named = { title: truncateTitle(title) };
    if (isSaved)
      return notice.show({
        message: t("myList.notice.saved", named),
        undoLabel: t("myList.notice.open"),
        onUndo: () => navigateTo(`/${locale}/items/saved`),
      });
    const undo = async () => {
      try {
        await setSaved({ id, title, isSaved: true }, isHere);
        notice.show({ message: t("myList.notice.undone") });
      } catch (error) {
        notice.showError(error);
      }
    };
    notice.show({
      message: t("myList.notice.removed", named),
      // What the member has agreed to lose doesn't come back.
      ...(!hasAgreed && { undoLabel: t("myList.notice.undo"), onUndo: undo }),
    });
  };

  return (
    <>
      <h1 className="sr-only">{t("items.title")}</h1>
      <div data-app-tour="items-controls" className="sticky top-0 z-2 bg-canvas">
        <ChipStrip label={t("items.typeFilter")} value={view.tab}>
          {ITEM_TABS.map((tab) => (
            <Chip key={tab} aria-pressed={tab === view.tab} onClick={() => change({ tab })}>
              {t(tab === "all" ? "items.tab.all" : `items.type.${tab}`)}
            </Chip>
          ))}
        </ChipStrip>
        <div className="flex items-center justify-between px-4">
          <Button
            ref={filterButton}
            type="button"
            variant="ghost"
            aria-haspopup="dialog"
            aria-label={filterCount > 0 ? t("items.phone.filtersActive", { n: filterCount }) : undefined}
            className="-ml-2.5 h-touch"
            onClick={() => setFiltering(true)}
          >
            <FiltersIcon />
            {t("sessions.filtersLabel")}
            {filterCount > 0 && <CountBadge count={filterCount} />}
          </Button>
          {found.data && !isPending && (
            <span role="status" className="num text-ink-600 text-xs">
              {t("items.count", { n: found.data.total })}
            </span>
          )}
        </div>
      </div>
      <ListBody
        answer={found}
        isPending={isPending}
        skeleton={<ListSkeleton />}
        empty={!isPastEnd && <NoItems view={shown} change={change} />}
      >
        {(page) => (
          <>
            <ul className="border-ink-200 border-y bg-surface">
              {page.items.map((item) => (
                <ItemCard
                  key={item.id}
                  item={item}
                  isTyped={shown.tab === "all"}
                  onOpen={(opener) => setOpened({ id: item.id, opener })}
                  onSaved={tell}
                />
              ))}
            </ul>
            <div className="px-2 pt-1">
              <ListPager page={page} onTurn={(offset) => change({ offset })} />
            </div>
          </>
        )}
      </ListBody>
      <StatusNote tab={shown.tab} />
      {isFiltering && (
        <FilterItemsSheet
          view={view}
          change={change}
          folders={folders}
          total={isPending ? null : (found.data?.total ?? null)}
          returnFocus={filterButton.current}
          onClose={() => setFiltering(false)}
        />
      )}
      {sheetItem && (
        <ItemSheet
          item={sheetItem}
          returnFocus={opened.opener}
          onSaved={tell}
          onClose={() => setOpened(null)}
        />
      )}
      <BodyLayer>
        <Snackbar {...notice.bar} touch wrap overSheets />
      </BodyLayer>
    </>
  );
}
