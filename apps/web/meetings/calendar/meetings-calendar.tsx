import {
  type CalendarHoliday,
  getCalendarHolidays,
  type MeetingListRow,
} from "@rurove/api-client/resources/sessions";
import { useMemo, useRef, useState } from "react";
import { useLocale } from "use-intl";
import { useDisplayTimeZone } from "../../lib/format";
import type { AppLocale } from "../../lib/locales";
import { storedSwitch } from "../../lib/stored-choice";
import { useStoredState } from "../../lib/use-stored-state";
import { useToday } from "../../lib/use-today";
import { useTranslations } from "../../messages";
import { useRememberedState } from "../../navigation/history/use-remembered-state";
import { useAnswer } from "../../service/use-answer";
import { Card, Panel } from "../../ui";
import {
  addMonths,
  type CalendarMonth,
  formatCalendarDay,
  meetingsByDay,
  monthKey,
  monthMeetingCount,
  monthOfDay,
  monthsBetween,
  monthWeeks,
  weekendMeetingCount,
} from "./calendar-dates";
import { CalendarDayPopover } from "./calendar-day-popover";
import { CalendarGrid } from "./calendar-grid";
import { CalendarHead } from "./calendar-head";
import { DayView } from "./day-view";

export const shownWeekend = storedSwitch("drovemark:sessions:calendar-weekend:v1", false, {
  on: "1",
  off: "0",
});

interface MeetingsCalendarProps {
  /** Those that pass the filters, whatever their date */
  rows: readonly MeetingListRow[];
  /** Of the member's oldest meeting: there is nothing before it */
  firstDay: string | null;
  phone: boolean;
}

/** The meetings of a month on the days on which they were made. */
export function MeetingsCalendar({ rows, firstDay, phone }: MeetingsCalendarProps) {
  const t = useTranslations("common.sessions.calendar");
  const locale = useLocale();
  const zone = useDisplayTimeZone();
  const today = useToday(zone);
  const thisMonth = monthOfDay(today);
  const calendar = useRef<HTMLDivElement>(null);
  const grid = useRef<HTMLDivElement>(null);

  const { state, change } = useRememberedState("sessions-calendar", () => ({ cursor: thisMonth }));
  const month = state.cursor;
  const [selected, setSelected] = useState<string | null>(null);
  const [weekend, setWeekend] = useStoredState(shownWeekend);

  const weeks = monthWeeks(month, weekend);
  const cells = weeks.flat();
  const days = useMemo(() => meetingsByDay(rows, zone), [rows, zone]);
  const holidays = useHolidays(cells[0]?.day ?? today, cells.at(-1)?.day ?? today, locale);
  const name = formatCalendarDay(`${monthKey(month)}-01`, locale, { year: "numeric", month: "long" });
  const title = name.charAt(0).toUpperCase() + name.slice(1);

  const show = (next: CalendarMonth, day: string | null = null) => {
    change({ cursor: next });
    setSelected(day);
  };
  const close = () => {
    const day = grid.current?.querySelector<HTMLElement>(`[data-day="${selected}"] [data-day-button]`);
    day?.focus();
    setSelected(null);
  };
  const dayView = (day: string, onClose?: () => void) => (
    <CalendarDayPopover
      key={day}
      day={day}
      rows={days.get(day) ?? []}
      isToday={day === today}
      holiday={holidays.get(day)}
      onClose={onClose}
    />
  );
  const listed = selected ?? (monthsBetween(month, thisMonth) === 0 ? today : null);

  return (
    <div className="flex flex-col gap-3">
      <Panel
        ref={calendar}
        role="region"
        aria-label={t("monthLabel", { month: title })}
        className="relative max-sm:rounded-none"
      >
        <CalendarHead
          title={title}
          count={monthMeetingCount(month, days)}
          hiddenCount={weekend ? 0 : weekendMeetingCount(month, days)}
          canGoBack={monthsBetween(month, firstDay ? monthOfDay(firstDay) : thisMonth) > 0}
          canGoOn={monthsBetween(month, thisMonth) < 0}
          onTurn={(months) => show(addMonths(month, months))}
          onToday={() => show(thisMonth, today)}
          weekend={weekend}
          onWeekend={(next) => {
            setWeekend(next);
            setSelected(null);
          }}
        />
        <CalendarGrid
          ref={grid}
          weeks={weeks}
          days={days}
          holidays={holidays}
          today={today}
          selected={phone ? listed : selected}
          phone={phone}
          onSelect={setSelected}
          onToggle={(day) => setSelected(day === selected ? null : day)}
        />
        {/* Today may be a hidden Saturday: then there is no cell to stand beside. */}
        {!phone && selected && cells.some(({ day }) => day === selected) && (
          <DayView
            day={selected}
            label={`${t("dayDialog")} ${formatCalendarDay(selected, locale, { month: "long", day: "numeric" })}`}
            calendar={calendar}
            grid={grid}
            onClose={close}
            onLeave={() => setSelected(null)}
          >
            {dayView(selected, close)}
          </DayView>
        )}
      </Panel>
      {phone && listed && <Card className="mx-4">{dayView(listed)}</Card>}
    </div>
  );
}

type Names = CalendarHoliday["names"];

/**
 * Names of public holidays by day; those of months seen before stay known. A day may be one without having a name in
 * the member's language.
 */
function useHolidays(from: string, to: string, locale: AppLocale): ReadonlyMap<string, string> {
  // A calendar without holidays is still a calendar, so a failure is not told.
  const answer = useAnswer(getCalendarHolidays, from, to).data?.holidays;
  const [seen, setSeen] = useState<{ answer?: CalendarHoliday[]; names: ReadonlyMap<string, Names> }>({
    names: new Map(),
  });
  if (answer && answer !== seen.answer) {
    const news = answer.map(({ day, names }) => [day, names] as const);
    setSeen({ answer, names: new Map([...seen.names, ...news]) });
  }
  return useMemo(
    () => new Map([...seen.names].map(([day, names]) => [day, names[locale] ?? names.en ?? ""])),
    [seen, locale],
  );
}
