import { useRef, useState } from "react";
import { FiltersIcon } from "../../../icons";
import { useTranslations } from "../../../messages";
import { Button, ChipStrip, CountBadge, FilterSheet, FormField, RadioButton, SearchField } from "../../../ui";
import { useSearchText } from "../../list/use-search-text";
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

/** The list behind follows every choice. */
function PhoneFilterSheet({ list, returnFocus, onClose }: PhoneFilterSheetProps) {
  const { view, change, isPending } = list;
  const t = useTranslations("common");
  const words = useSearchText(view.q, (q) => change({ q }, "replace"));
  const { data } = list.list;
  return (
    <FilterSheet
      title={t("sessions.filtersLabel")}
      closeLabel={t("myList.notice.close")}
      clearLabel={t("myList.filter.clear")}
      onClear={() => {
        words.clear();
        change({ q: "", type: "", folder: "" });
      }}
      showLabel={data && !isPending ? t("items.phone.showResults", { n: data.total }) : t("items.loading")}
      returnFocus={returnFocus}
      onClose={() => {
        words.search();
        onClose();
      }}
    >
      <FormField label={t("myList.search.open")}>
        <SearchField
          label={t("myList.search.open")}
          placeholder={t("myList.search.placeholder")}
          {...words.field}
        />
      </FormField>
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
    </FilterSheet>
  );
}
