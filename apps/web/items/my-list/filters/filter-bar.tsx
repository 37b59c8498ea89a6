import { useRef, useState } from "react";
import { useFolderName } from "../../../folder-choice/use-folder-name";
import { ChevronDownIcon, FiltersIcon, SortIcon } from "../../../icons";
import { useTranslations } from "../../../messages";
import {
  AnchoredPopover,
  Button,
  buttonLook,
  CountBadge,
  IconButton,
  PopoverMenu,
  RemovableChip,
} from "../../../ui";
import { SORTS } from "../my-list-view";
import type { MyList } from "../use-my-list";
import { DueChips } from "./due-chips";
import { KindFields } from "./kind-fields";
import { SearchBox } from "./search-box";

export function FilterBar({ list }: { list: MyList }) {
  const { view, change, folders } = list;
  const t = useTranslations("common.myList");
  const type = useTranslations("common.items.type");
  const folderName = useFolderName();
  const filterButton = useRef<HTMLButtonElement>(null);
  const [isFiltering, setFiltering] = useState(false);
  const folder = folders.find(({ id }) => id === view.folder);
  const count = [view.type, view.folder].filter(Boolean).length;
  return (
    <div data-app-tour="items-controls" className="py-2 3xl:px-2">
      <div className="flex min-h-9 flex-wrap items-center gap-2 3xl:block">
        {view.tab === "done" ? (
          <p className="text-ink-600 3xl:px-3 3xl:py-2">{t("doneHint")}</p>
        ) : (
          <fieldset aria-label={t("due.groupLabel")} className="flex flex-wrap gap-2 3xl:grid 3xl:gap-0.5">
            <DueChips small view={view} change={change} counts={list.list.data?.counts} />
          </fieldset>
        )}
        <div className="ml-auto flex items-center gap-1 3xl:flex-wrap 3xl:justify-end 3xl:border-ink-200 3xl:[:not(:empty)+&]:mt-2 3xl:[:not(:empty)+&]:border-t 3xl:[:not(:empty)+&]:pt-2">
          <SearchBox q={view.q} onSearch={(q) => change({ q }, "replace")} />
          <PopoverMenu
            label={t("sort.label")}
            trigger={
              <>
                <SortIcon />
                <span className="sr-only">{t("sort.current", { label: t(`sort.${view.sort}`) })}</span>
                <span aria-hidden="true">{t(`sort.${view.sort}Short`)}</span>
                <ChevronDownIcon />
              </>
            }
            triggerLook={buttonLook({ variant: "ghost", className: "3xl:-order-1 3xl:mr-auto" })}
            items={SORTS[view.tab].map((sort) => ({
              key: sort,
              label: t(`sort.${sort}`),
              checked: sort === view.sort,
              onSelect: () => change({ sort }),
            }))}
          />
          <span className="relative">
            <IconButton
              ref={filterButton}
              label={count > 0 ? t("filter.active", { n: count }) : t("filter.button")}
              title={t("filter.button")}
              aria-haspopup="dialog"
              aria-expanded={isFiltering}
              className={count > 0 ? "bg-brand-soft text-brand-700" : undefined}
              onClick={() => setFiltering(!isFiltering)}
            >
              <FiltersIcon />
            </IconButton>
            {count > 0 && (
              <CountBadge count={count} className="-top-1 -right-1 pointer-events-none absolute" />
            )}
          </span>
        </div>
      </div>
      {count > 0 && (
        <div className="mt-2 flex flex-wrap gap-2">
          {view.type && (
            <RemovableChip removeLabel={t("filter.removeType")} onRemove={() => change({ type: "" })}>
              {t("filter.typeChip", { value: type(view.type) })}
            </RemovableChip>
          )}
          {view.folder && (
            <RemovableChip removeLabel={t("filter.removeFolder")} onRemove={() => change({ folder: "" })}>
              {t("filter.folderChip", { value: folder ? folderName(folder) : "" })}
            </RemovableChip>
          )}
        </div>
      )}
      {isFiltering && filterButton.current && (
        <AnchoredPopover
          anchor={filterButton.current}
          label={t("filter.button")}
          width={300}
          align="end"
          onClose={() => setFiltering(false)}
        >
          <div className="grid gap-3 p-2">
            <KindFields list={list} small />
            <div className="flex justify-between gap-2">
              <Button
                type="button"
                variant="ghost"
                onClick={() => {
                  setFiltering(false);
                  change({ type: "", folder: "" });
                }}
              >
                {t("filter.clear")}
              </Button>
              <Button
                type="button"
                onClick={() => {
                  setFiltering(false);
                  filterButton.current?.focus();
                }}
              >
                {t("filter.close")}
              </Button>
            </div>
          </div>
        </AnchoredPopover>
      )}
    </div>
  );
}
