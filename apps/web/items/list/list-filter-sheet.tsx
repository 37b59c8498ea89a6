import type { ReactNode } from "react";
import { useTranslations } from "../../messages";
import { FilterSheet, FormField, SearchField } from "../../ui";
import { useSearchText } from "./use-search-text";

interface ListFilterSheetProps {
  /** The words that the list is searched for */
  q: string;
  onSearch: (q: string) => void;
  searchLabel: string;
  searchPlaceholder: string;
  /** Null while it isn't known */
  total: number | null;
  onClear: () => void;
  returnFocus: HTMLElement | null;
  onClose: () => void;
  /** The filters below the search */
  children: ReactNode;
}

/** What a phone's list is narrowed down by. The list behind follows every choice. */
export function ListFilterSheet({
  q,
  onSearch,
  searchLabel,
  searchPlaceholder,
  total,
  onClear,
  returnFocus,
  onClose,
  children,
}: ListFilterSheetProps) {
  const t = useTranslations("common");
  const words = useSearchText(q, onSearch);
  return (
    <FilterSheet
      title={t("sessions.filtersLabel")}
      closeLabel={t("myList.notice.close")}
      clearLabel={t("myList.filter.clear")}
      onClear={() => {
        words.clear();
        onClear();
      }}
      showLabel={total === null ? t("items.loading") : t("items.phone.showResults", { n: total })}
      returnFocus={returnFocus}
      onClose={() => {
        words.search();
        onClose();
      }}
    >
      <FormField label={searchLabel}>
        <SearchField label={searchLabel} placeholder={searchPlaceholder} {...words.field} />
      </FormField>
      {children}
    </FilterSheet>
  );
}
