import type { MeetingListRow } from "@rurove/api-client/resources/sessions";
import { clsx } from "clsx";
import type { Selection } from "../../lib/selection";
import { useTranslations } from "../../messages";
import { Checkbox } from "../../ui";

/** The whole cell is the label, so that a press beside the box counts too. */
const cell = "flex h-full min-h-9 cursor-pointer items-center";

export function SelectAllBox({
  selection,
  className,
}: {
  selection: Selection<MeetingListRow>;
  className?: string;
}) {
  const t = useTranslations("common.sessions");
  const { isAll, isPartial, hasEligible, toggleAll } = selection;
  return (
    // biome-ignore lint/a11y/noLabelWithoutControl: the check box is inside
    <label className={clsx(cell, className)}>
      <Checkbox
        aria-label={t("selectAllEligible")}
        ref={(box) => {
          if (box) box.indeterminate = isPartial;
        }}
        checked={isAll}
        disabled={!hasEligible}
        onChange={toggleAll}
      />
    </label>
  );
}

interface SelectBoxProps {
  row: MeetingListRow;
  selection: Selection<MeetingListRow>;
  className?: string;
}

export function SelectBox({ row, selection, className }: SelectBoxProps) {
  const t = useTranslations("common.sessions");
  return (
    // biome-ignore lint/a11y/noLabelWithoutControl: the check box is inside
    <label className={clsx(cell, className)}>
      <Checkbox
        aria-label={t("selectMeeting", { title: row.title })}
        checked={selection.isSelected(row)}
        disabled={!selection.canToggle(row)}
        onChange={() => selection.toggle(row)}
      />
    </label>
  );
}
