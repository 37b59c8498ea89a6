import type { MeetingListRow } from "@rurove/api-client/resources/sessions";
import { clsx } from "clsx";
import { useLocale } from "use-intl";
import { useTranslations } from "../../messages";
import { type CalendarCell, splitDayLines } from "./calendar-dates";
import { CalendarMeetingLine } from "./calendar-meeting-line";
import { dayNumber, dayTone } from "./day-look";

export interface DayCellProps {
  cell: CalendarCell;
  /** The first of the grid tells its month */
  isFirst: boolean;
  isToday: boolean;
  /** Has no meetings yet and cannot be opened */
  isFuture: boolean;
  meetings: readonly MeetingListRow[];
  /** An empty name is a holiday too */
  holiday: string | undefined;
  isSelected: boolean;
  /** The day in words, for those who cannot see the grid */
  label: string;
  onSelect: (day: string) => void;
  /** A second press on the day closes it */
  onToggle: (day: string) => void;
}

/** A day of the month with its first meetings. */
export function DayCell({
  cell,
  isFirst,
  isToday,
  isFuture,
  meetings,
  holiday,
  isSelected,
  label,
  onSelect,
  onToggle,
}: DayCellProps) {
  const t = useTranslations("common.sessions.calendar");
  const locale = useLocale();
  const { shown, rest } = splitDayLines(meetings);
  const number = (
    <span
      className={clsx(
        "num block min-w-6 whitespace-nowrap rounded-pill px-[5px] text-center font-medium leading-6",
        isToday
          ? "bg-action font-semibold text-white forced-colors:outline-2"
          : dayTone(cell, isFuture, holiday !== undefined),
      )}
    >
      {dayNumber(cell, isFirst, locale, false)}
    </span>
  );
  return (
    // biome-ignore lint/a11y/useKeyWithClickEvents: the day's number is the button for the keyboard
    // biome-ignore lint/a11y/noStaticElementInteractions: see above
    <div
      data-day={cell.day}
      onClick={isFuture ? undefined : () => onToggle(cell.day)}
      className={clsx(
        "flex min-h-[9.1875rem] min-w-0 flex-col gap-[3px] p-[5px]",
        !isFuture && "cursor-pointer",
        isSelected
          ? "bg-brand-soft shadow-[inset_0_0_0_2px_var(--color-brand-600)]"
          : isFuture || cell.weekday > 5
            ? "bg-ink-50"
            : "bg-surface",
      )}
    >
      <div className="flex h-6 items-center gap-1.5">
        {isFuture ? (
          number
        ) : (
          <button
            type="button"
            data-day-button
            aria-label={label}
            aria-haspopup="dialog"
            aria-expanded={isSelected}
            className="rounded-pill"
          >
            {number}
          </button>
        )}
        {holiday && (
          <span aria-hidden="true" title={holiday} className="truncate text-danger-600 text-xs">
            {holiday}
          </span>
        )}
      </div>
      {shown.map((row) => (
        <CalendarMeetingLine key={row.id} row={row} locale={locale} dimmed={!cell.inMonth} />
      ))}
      {rest > 0 && (
        <button
          type="button"
          className="num px-[7px] text-left text-ink-600 text-xs leading-5 underline-offset-3 hover:text-ink-900 hover:underline"
          onClick={(event) => {
            event.stopPropagation();
            onSelect(cell.day);
          }}
        >
          {t("more", { count: rest })}
        </button>
      )}
    </div>
  );
}
