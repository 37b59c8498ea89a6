import { clsx } from "clsx";
import type { KeyboardEvent, Ref } from "react";
import { useLocale } from "use-intl";
import { useTranslations } from "../../messages";
import { type CalendarCell, formatCalendarDay, type MeetingsByDay } from "./calendar-dates";
import { DayCell } from "./day-cell";
import { PhoneDayCell } from "./phone-day-cell";

interface CalendarGridProps {
  /** The element around the days */
  ref: Ref<HTMLDivElement>;
  weeks: readonly CalendarCell[][];
  days: MeetingsByDay;
  holidays: ReadonlyMap<string, string>;
  today: string;
  selected: string | null;
  phone: boolean;
  onSelect: (day: string) => void;
  /** A second press on the day closes it */
  onToggle: (day: string) => void;
}

/** The weeks of a month under the names of their days. */
export function CalendarGrid({
  ref,
  weeks,
  days,
  holidays,
  today,
  selected,
  phone,
  onSelect,
  onToggle,
}: CalendarGridProps) {
  const t = useTranslations("common.sessions.calendar");
  const locale = useLocale();
  const width = weeks[0]?.length ?? 0;
  const columns =
    width === 5
      ? "grid-cols-5"
      : phone
        ? "grid-cols-7"
        : "grid-cols-[repeat(5,minmax(0,1fr))_repeat(2,minmax(0,.6fr))]";
  const Cell = phone ? PhoneDayCell : DayCell;

  const labelOf = (day: string): string => {
    const date = formatCalendarDay(day, locale, { month: "long", day: "numeric", weekday: "long" });
    const holiday = holidays.get(day);
    return t("dayLabel", {
      date: holiday ? t("dayWithHoliday", { date, holiday }) : date,
      count: days.get(day)?.length ?? 0,
    });
  };
  return (
    <>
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
        ref={ref}
        onKeyDown={(event) => moveBetweenDays(event, width)}
        className={clsx(
          "grid gap-px overflow-clip border-ink-200 border-t bg-ink-200 sm:rounded-b-card forced-colors:bg-[CanvasText]",
          columns,
        )}
      >
        {weeks.flat().map((cell, index) => (
          <Cell
            key={cell.day}
            cell={cell}
            isFirst={index === 0}
            isToday={cell.day === today}
            isFuture={cell.day > today}
            meetings={days.get(cell.day) ?? []}
            holiday={holidays.get(cell.day)}
            isSelected={cell.day === selected}
            label={labelOf(cell.day)}
            onSelect={onSelect}
            onToggle={onToggle}
          />
        ))}
      </div>
    </>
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
