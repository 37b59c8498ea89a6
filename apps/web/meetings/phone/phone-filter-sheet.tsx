import { ArrowRightIcon, TrashIcon } from "../../icons";
import { useTranslations } from "../../messages";
import { FilterSheet, MenuRow, RadioButton } from "../../ui";
import { FilterFields, type FilterFieldsProps } from "../filters/filter-fields";
import { PHONE_SORTS, type PhoneSort } from "./phone-order";

interface PhoneFilterSheetProps extends Omit<FilterFieldsProps, "small" | "offersPush"> {
  /** Absent where the order is not the member's choice */
  order?: { value: PhoneSort; onChange: (sort: PhoneSort) => void };
  /** How many meetings the filters leave */
  count: number;
  onClear: () => void;
  onOpenTrash: () => void;
  onClose: () => void;
  returnFocus: HTMLElement | null;
}

const SORT_LABELS = {
  newest: "phone.sortNewest",
  oldest: "phone.sortOldest",
  name: "phone.sortName",
} as const;

/** The filters of a phone, its order and the way into the trash. */
export function PhoneFilterSheet({
  order,
  count,
  onClear,
  onOpenTrash,
  onClose,
  returnFocus,
  ...fields
}: PhoneFilterSheetProps) {
  const t = useTranslations("common.sessions");
  const sort = useTranslations("common.myList.sort");
  return (
    <FilterSheet
      title={t("filtersLabel")}
      subtitle={fields.filters.failedPushes ? t("pushFailed") : undefined}
      closeLabel={t("closeDialog")}
      clearLabel={t("clearFilters")}
      onClear={onClear}
      showLabel={t("phone.showResults", { count })}
      onClose={onClose}
      returnFocus={returnFocus}
    >
      <FilterFields offersPush={false} {...fields} />
      {order && (
        <fieldset>
          <legend className="font-semibold">{sort("label")}</legend>
          {PHONE_SORTS.map((value) => (
            <RadioButton
              key={value}
              name="phone-sort"
              label={t(SORT_LABELS[value])}
              checked={order.value === value}
              onChange={() => order.onChange(value)}
            />
          ))}
        </fieldset>
      )}
      <MenuRow lead={<TrashIcon size={20} />} hint={t("phone.trashHint")} onClick={onOpenTrash}>
        <span className="flex items-center justify-between">
          {t("phone.openTrash")}
          <ArrowRightIcon className="text-ink-400" />
        </span>
      </MenuRow>
    </FilterSheet>
  );
}
