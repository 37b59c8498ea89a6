import type { MeetingListRow } from "@rurove/api-client/resources/sessions";
import { useRef, useState } from "react";
import { flushSync } from "react-dom";
import { useLocale } from "use-intl";
import { formatDateOnly, useDisplayTimeZone } from "../../lib/format";
import { selectionOf, useSelectedIds } from "../../lib/selection";
import { useSteadyRows } from "../../lib/use-steady-rows";
import { useToday } from "../../lib/use-today";
import { canSelectMeeting } from "../../meeting-actions/facts/meeting-rules";
import { useMeetingFacts } from "../../meeting-actions/facts/use-meeting-facts";
import { MeetingActionSheet } from "../../meeting-actions/meeting-action-sheet";
import { useBulkActions } from "../../meeting-actions/use-bulk-actions";
import { useTranslations } from "../../messages";
import { Button, Checkbox } from "../../ui";
import { PhoneMeetingRow } from "./phone-meeting-row";
import { groupMeetingsByDay, type MeetingDayGroup } from "./phone-order";
import { SelectionBar } from "./selection-bar";
import { PHONE_LIST_STEP, type PhoneView } from "./use-phone-view";

interface PhoneMeetingListProps {
  /** Those that pass the filters, in order */
  rows: MeetingListRow[];
  view: PhoneView;
}

/** The meetings of a phone, day by day: to open, and to change one or many. */
export function PhoneMeetingList({ rows, view }: PhoneMeetingListProps) {
  const t = useTranslations("common.sessions");
  const zone = useDisplayTimeZone();
  const today = useToday(zone);
  const list = useRef<HTMLDivElement>(null);
  /** The meeting from whose menu the choosing began */
  const [firstChosen, setFirstChosen] = useState<string | null>(null);
  const isSelecting = firstChosen !== null;
  const selectedIds = useSelectedIds();
  const [openMenu, setMenu] = useState<{ row: MeetingListRow; opener: HTMLElement } | null>(null);
  const menu = openMenu && {
    ...openMenu,
    // As the list knows it now; it may also have gone.
    row: rows.find(({ id }) => id === openMenu.row.id) ?? openMenu.row,
  };

  const steady = useSteadyRows(rows, selectedIds[0].size > 0 || menu !== null, view.key);
  const visible = steady.slice(0, view.shown);
  const rest = steady.length - visible.length;
  const selection = selectionOf(visible, selectedIds, canSelectMeeting);
  const bulk = useBulkActions(selection, { onAllDone: () => setFirstChosen(null) });

  const endSelection = () => {
    // The bar goes with the focus in it, so that goes back to where the choosing began.
    flushSync(() => {
      setFirstChosen(null);
      selection.select([]);
      bulk.clearError();
    });
    const buttons = [...(list.current?.querySelectorAll<HTMLElement>("[data-meeting-menu]") ?? [])];
    const first = buttons.find(({ dataset }) => dataset.meetingMenu === firstChosen) ?? buttons[0];
    first?.focus({ preventScroll: true });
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
    <div ref={list}>
      {isSelecting && (
        <Checkbox
          className="px-4"
          label={t("selectAllEligible")}
          checked={selection.isAll}
          disabled={!selection.hasEligible}
          onChange={selection.toggleAll}
        />
      )}
      {view.sort === "name"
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
          <Button type="button" size="lg" className="w-full" onClick={view.showMore}>
            {t("phone.showMore", { count: Math.min(PHONE_LIST_STEP, rest) })}
          </Button>
        </div>
      )}
      {isSelecting && <SelectionBar count={selection.chosen.length} bulk={bulk} onEnd={endSelection} />}
      {bulk.dialog}
      {menu && (
        <MeetingActionSheet
          row={menu.row}
          details={<MeetingDetails row={menu.row} />}
          opener={menu.opener}
          onSelect={() => {
            setFirstChosen(menu.row.id);
            selection.select([menu.row.id]);
          }}
          onClose={() => setMenu(null)}
        />
      )}
    </div>
  );
}

/** The day of the meetings below; today and yesterday by name. */
function DayHeading({ id, group }: { id: string; group: MeetingDayGroup }) {
  const t = useTranslations("common.sessions");
  const due = useTranslations("common.myList.due");
  const locale = useLocale();
  const date = formatDateOnly(group.day, locale);
  const name = group.relative === "today" ? due("today") : t("phone.yesterday");
  return (
    <h2 id={id} className="num flex items-baseline gap-2 px-4 pt-2.5 pb-1.5 text-[0.8125rem]">
      <b className="font-semibold">{group.relative ? name : date}</b>
      {group.relative && <span className="text-ink-600 text-xs leading-5.5">{date}</span>}
    </h2>
  );
}

/** Under the title of a meeting's sheet: whose and where, when, how long and where from. */
function MeetingDetails({ row }: { row: MeetingListRow }) {
  const { folder, creatorInFull, dateTime, duration, source } = useMeetingFacts(row);
  return (
    <span className="num">
      {folder} · {creatorInFull}
      <br />
      {[dateTime, duration, source].filter(Boolean).join(" · ")}
    </span>
  );
}
