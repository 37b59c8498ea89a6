import type { MeetingListRow } from "@rurove/api-client/resources/sessions";
import { useMemo, useState } from "react";
import { useLocale } from "use-intl";
import { useDisplayTimeZone } from "../../lib/format";
import { useTranslations } from "../../messages";
import { Button, Checkbox } from "../../ui";
import { MeetingActionSheet } from "../actions/meeting-action-sheet";
import { selectionOf, useSelectedIds } from "../actions/selection";
import { useBulkAction } from "../actions/use-bulk-action";
import { useSteadyRows } from "../list/use-steady-rows";
import { useToday } from "../use-today";
import { DayHeading } from "./day-heading";
import { PhoneMeetingDetails } from "./phone-meeting-details";
import { PhoneMeetingRow } from "./phone-meeting-row";
import { groupMeetingsByDay, type PhoneSort, sortMeetings } from "./phone-order";
import { SelectionBar } from "./selection-bar";

export const PHONE_LIST_STEP = 20;

interface PhoneMeetingListProps {
  /** Those that pass the filters */
  rows: MeetingListRow[];
  sort: PhoneSort;
  /** Changes with the filters and the order */
  view: string;
  /** How many of them are on screen */
  shown: number;
  onShowMore: () => void;
}

/** The meetings of a phone, day by day: to open, and to change one or many. */
export function PhoneMeetingList({ rows, sort, view, shown, onShowMore }: PhoneMeetingListProps) {
  const t = useTranslations("common.sessions");
  const locale = useLocale();
  const zone = useDisplayTimeZone();
  const today = useToday(zone);
  const [isSelecting, setSelecting] = useState(false);
  const selectedIds = useSelectedIds();
  const [openMenu, setMenu] = useState<{ row: MeetingListRow; opener: HTMLElement } | null>(null);
  const menu = openMenu && {
    ...openMenu,
    // As the list knows it now; it may also have gone.
    row: rows.find(({ id }) => id === openMenu.row.id) ?? openMenu.row,
  };

  const sorted = useMemo(() => sortMeetings(rows, sort, locale), [rows, sort, locale]);
  const steady = useSteadyRows(sorted, selectedIds[0].size > 0 || menu !== null, view);
  const visible = steady.slice(0, shown);
  const rest = steady.length - visible.length;
  const selection = selectionOf(visible, selectedIds);
  const bulk = useBulkAction(selection, { onAllDone: () => setSelecting(false) });

  const endSelection = () => {
    setSelecting(false);
    selection.select([]);
    bulk.clearError();
  };
  const listOf = (meetings: MeetingListRow[], isGrouped: boolean, label?: string) => (
    <ul aria-labelledby={label} className="border-ink-200 border-y bg-surface">
      {meetings.map((row) => (
        <PhoneMeetingRow
          key={row.id}
          row={row}
          isGrouped={isGrouped}
          selection={isSelecting ? selection : null}
          onMenu={(chosen, opener) => setMenu({ row: chosen, opener })}
        />
      ))}
    </ul>
  );
  return (
    <div>
      {isSelecting && (
        <Checkbox
          className="px-4"
          label={t("selectAllEligible")}
          checked={selection.isAll}
          disabled={!selection.hasEligible}
          onChange={selection.toggleAll}
        />
      )}
      {sort === "name"
        ? listOf(visible, false)
        : groupMeetingsByDay(visible, today, zone).map((group) => (
            <section key={group.day}>
              <DayHeading id={`day-${group.day}`} group={group} />
              {listOf(group.rows, true, `day-${group.day}`)}
            </section>
          ))}
      <p aria-live="polite" className="num px-4 pt-3 text-center text-ink-600 text-xs">
        {t("pageSummary", { total: steady.length, from: 1, to: visible.length })}
      </p>
      {rest > 0 && (
        <div className="px-4 pt-3">
          <Button type="button" size="lg" className="w-full" onClick={onShowMore}>
            {t("phone.showMore", { count: Math.min(PHONE_LIST_STEP, rest) })}
          </Button>
        </div>
      )}
      {isSelecting && <SelectionBar count={selection.chosen.length} bulk={bulk} onEnd={endSelection} />}
      {bulk.dialog}
      {menu && (
        <MeetingActionSheet
          row={menu.row}
          details={<PhoneMeetingDetails row={menu.row} />}
          opener={menu.opener}
          onSelectMultiple={() => {
            setSelecting(true);
            selection.select([menu.row.id]);
          }}
          onClose={() => setMenu(null)}
        />
      )}
    </div>
  );
}
