import type { MeetingListRow } from "@rurove/api-client/resources/sessions";
import { clsx } from "clsx";
import { type KeyboardEvent, useMemo, useRef, useState } from "react";
import { useLocale } from "use-intl";
import { useDisplayTimeZone } from "../../lib/format";
import type { AppLocale } from "../../lib/locales";
import { useRememberedState } from "../../lib/use-remembered-state";
import { useStoredState } from "../../lib/use-stored-state";
import { useTranslations } from "../../messages";
import { Card, Panel } from "../../ui";
import { useToday } from "../use-today";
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
import { CalendarHead } from "./calendar-head";
import { DayCell } from "./day-cell";
import { DayView } from "./day-view";
import { PhoneDayCell } from "./phone-day-cell";
import { useHolidays } from "./use-holidays";

const WEEKEND_KEY = "drovemark:sessions:calendar-weekend:v1";
const weekendOf = (stored: string | null): boolean => stored === "1";
const weekendText = (weekend: boolean): string => (weekend ? "1" : "0");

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
  const locale = useLocale() as AppLocale;
  const zone = useDisplayTimeZone();
  const today = useToday(zone);
  const thisMonth = monthOfDay(today);
  const calendar = useRef<HTMLDivElement>(null);
  const grid = useRef<HTMLDivElement>(null);

  const { state, change } = useRememberedState("sessions-calendar", () => ({ cursor: thisMonth }));
  const month = state.cursor;
  const [selected, setSelected] = useState<string | null>(null);
  const [weekend, setWeekend] = useStoredState(WEEKEND_KEY, weekendOf, weekendText);

  const weeks = monthWeeks(month, weekend);
  const cells = weeks.flat();
  const days = useMemo(() => meetingsByDay(rows, zone), [rows, zone]);
  const holidays = useHolidays(cells[0]?.day ?? today, cells.at(-1)?.day ?? today, locale);
  const name = formatCalendarDay(`${monthKey(month)}-01`, locale, { year: "numeric", month: "long" });
  const title = name.charAt(0).toUpperCase() + name.slice(1);
  const columns = weekend
    ? phone
      ? "grid-cols-7"
      : "grid-cols-[repeat(5,minmax(0,1fr))_repeat(2,minmax(0,.6fr))]"
    : "grid-cols-5";

  const show = (next: CalendarMonth, day: string | null = null) => {
    change({ cursor: next });
    setSelected(day);
  };
  const close = () => {
    const day = grid.current?.querySelector<HTMLElement>(`[data-day="${selected}"] [data-day-button]`);
    day?.focus();
    setSelected(null);
  };
  const labelOf = (day: string): string => {
    const date = formatCalendarDay(day, locale, { month: "long", day: "numeric", weekday: "long" });
    const holiday = holidays.get(day);
    return t("dayLabel", {
      date: holiday ? t("dayWithHoliday", { date, holiday }) : date,
      count: days.get(day)?.length ?? 0,
    });
  };
  const dayView = (day: string, onClose?: () => void) => (
    <CalendarDayPopover
      day={day}
      rows={days.get(day) ?? []}
      isToday={day === today}
      holiday={holidays.get(day)}
      onClose={onClose}
    />
  );
  const listed = selected ?? (monthsBetween(month, thisMonth) === 0 ? today : null);
  const Cell = phone ? PhoneDayCell : DayCell;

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
        <div aria-hidden="true" className={clsx("grid gap-px border-ink-200 border-t", columns)}>
          {weeks[0]?.map(({ day, weekday }) => (
            <span
              key={day}
              className={clsx(
                "px-2.5 py-[5px] text-xs max-sm:text-center",
                ["text-ink-600", "text-brand-600", "text-danger-600"][Math.max(0, weekday - 5)],
              )}
            >
              {formatCalendarDay(day, locale, { weekday: "short" })}
            </span>
          ))}
        </div>
        {/* biome-ignore lint/a11y/noStaticElementInteractions: it only moves the focus between the days */}
        <div
          ref={grid}
          onKeyDown={(event) => moveBetweenDays(event, weekend ? 7 : 5)}
          className={clsx(
            "grid gap-px overflow-clip border-ink-200 border-t bg-ink-200 sm:rounded-b-card",
            columns,
          )}
        >
          {cells.map((cell, index) => (
            <Cell
              key={cell.day}
              cell={cell}
              isFirst={index === 0}
              isToday={cell.day === today}
              isFuture={cell.day > today}
              meetings={days.get(cell.day) ?? []}
              holiday={holidays.get(cell.day)}
              isSelected={cell.day === (phone ? listed : selected)}
              label={labelOf(cell.day)}
              onSelect={setSelected}
              onToggle={(day) => setSelected(day === selected ? null : day)}
            />
          ))}
        </div>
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

const STEPS: Record<string, (columns: number) => number> = {
  ArrowLeft: () => -1,
  ArrowRight: () => 1,
  ArrowUp: (columns) => -columns,
  ArrowDown: (columns) => columns,
};

/** From the button of a day to that of another one; days to come have none. */
function moveBetweenDays(event: KeyboardEvent<HTMLElement>, columns: number): void {
  const step = STEPS[event.key]?.(columns);
  const cell = (event.target as Element).closest("[data-day-button]")?.closest("[data-day]");
  if (!step || !cell) return;
  event.preventDefault();
  const cells = [...event.currentTarget.children];
  cells[cells.indexOf(cell) + step]?.querySelector<HTMLElement>("[data-day-button]")?.focus();
}
