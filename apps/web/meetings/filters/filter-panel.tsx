import { useTranslations } from "../../messages";
import { Button, Panel } from "../../ui";
import { FilterFields, type FilterFieldsProps } from "./filter-fields";

interface FilterPanelProps extends Omit<FilterFieldsProps, "small"> {
  /** How many meetings are left */
  count: number;
  onClear: () => void;
}

/** The filters of larger windows. */
export function FilterPanel({ count, onClear, ...fields }: FilterPanelProps) {
  const t = useTranslations("common.sessions");
  return (
    <Panel
      role="group"
      aria-label={t("filtersLabel")}
      className="grid grid-cols-2 gap-x-3 gap-y-1.5 px-4 pt-2.5 pb-3.5 md:grid-cols-3 xl:grid-cols-[1.5fr_1fr_1fr_1fr_.9fr_.9fr]"
    >
      <header className="col-span-full flex items-center gap-3">
        <h2 className="font-semibold">{t("filtersLabel")}</h2>
        <span aria-live="polite" className="num mr-auto text-ink-600 text-xs">
          {t("count", { n: count })}
        </span>
        <Button type="button" variant="ghost" size="sm" onClick={onClear}>
          {t("clearFilters")}
        </Button>
      </header>
      <FilterFields small {...fields} />
    </Panel>
  );
}
