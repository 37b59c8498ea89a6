import { useRef, useState } from "react";
import { FiltersIcon } from "../../../icons";
import { useTranslations } from "../../../messages";
import { Button, ChipStrip, CountBadge, RadioButton } from "../../../ui";
import { ListFilterSheet } from "../../list/list-filter-sheet";
import { SORTS } from "../my-list-view";
import type { MyList } from "../use-my-list";
import { DueChips } from "./due-chips";
import { KindFields } from "./kind-fields";

export function PhoneFilters({ list }: { list: MyList }) {
  const { view, change } = list;
  const t = useTranslations("common");
  const filterButton = useRef<HTMLButtonElement>(null);
  const [isOpen, setOpen] = useState(false);
  const count = [view.q, view.type, view.folder].filter(Boolean).length;
  return (
    <div data-app-tour="items-controls" className="sticky top-0 z-2">
      <ChipStrip
        label={t("myList.due.groupLabel")}
        value={view.due}
        tools={
          <Button
            ref={filterButton}
            type="button"
            variant="ghost"
            aria-haspopup="dialog"
            aria-label={count > 0 ? t("items.phone.filtersActive", { n: count }) : undefined}
            className="h-touch px-2 text-xs"
            onClick={() => setOpen(true)}
          >
            <FiltersIcon />
            {t("sessions.filtersLabel")}
            {count > 0 && <CountBadge count={count} />}
          </Button>
        }
      >
        {view.tab === "done" ? (
          <span className="self-center text-ink-600">{t("myList.doneHint")}</span>
        ) : (
          <DueChips view={view} change={change} counts={list.list.data?.counts} />
        )}
      </ChipStrip>
      {isOpen && (
        <PhoneFilterSheet list={list} returnFocus={filterButton.current} onClose={() => setOpen(false)} />
      )}
    </div>
  );
}

interface PhoneFilterSheetProps {
  list: MyList;
  returnFocus: HTMLElement | null;
  onClose: () => void;
}

function PhoneFilterSheet({ list, returnFocus, onClose }: PhoneFilterSheetProps) {
  const { view, change, isPending } = list;
  const t = useTranslations("common");
  const { data } = list.list;
  return (
    <ListFilterSheet
      q={view.q}
      onSearch={(q) => change({ q }, "replace")}
      searchLabel={t("myList.search.open")}
      searchPlaceholder={t("myList.search.placeholder")}
      total={data && !isPending ? data.total : null}
      onClear={() => change({ q: "", type: "", folder: "" })}
      returnFocus={returnFocus}
      onClose={onClose}
    >
      <fieldset>
        <legend className="font-semibold">{t("myList.sort.label")}</legend>
        {SORTS[view.tab].map((sort) => (
          <RadioButton
            key={sort}
            name="my-list-sort"
            label={t(`myList.sort.${sort}`)}
            checked={sort === view.sort}
            onChange={() => change({ sort })}
          />
        ))}
      </fieldset>
      <KindFields list={list} />
    </ListFilterSheet>
  );
}
