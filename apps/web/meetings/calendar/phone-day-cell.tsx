import { clsx } from "clsx";
import { useLocale } from "use-intl";
import type { DayCellProps } from "./day-cell";
import { dayNumber, dayTone } from "./day-look";

const MOST_DOTS = 4;

/** A day of the month with a dot for each of its first meetings. */
export function PhoneDayCell({
  cell,
  isFirst,
  isToday,
  isFuture,
  meetings,
  holiday,
  isSelected,
  label,
  onSelect,
}: DayCellProps) {
  const locale = useLocale();
  const number = (
    <span
      className={clsx(
        "num min-w-6 whitespace-nowrap rounded-pill px-1 text-center font-medium leading-6",
        isToday ? "bg-action font-semibold text-white" : dayTone(cell, isFuture, holiday !== undefined),
      )}
    >
      {dayNumber(cell, isFirst, locale, true)}
    </span>
  );
  const look = "flex min-h-14 w-full flex-col items-center gap-1 pt-1.5";
  return (
    <div data-day={cell.day} className="min-w-0 bg-surface">
      {isFuture ? (
        <div className={look}>{number}</div>
      ) : (
        <button
          type="button"
          data-day-button
          aria-label={label}
          aria-pressed={isSelected}
          className={clsx(look, isSelected && "bg-brand-soft")}
          onClick={() => onSelect(cell.day)}
        >
          {number}
          <span aria-hidden="true" className="flex gap-0.5">
            {meetings.slice(0, MOST_DOTS).map(({ id }) => (
              <i key={id} className="size-1 rounded-full bg-brand-600" />
            ))}
          </span>
        </button>
      )}
    </div>
  );
}
