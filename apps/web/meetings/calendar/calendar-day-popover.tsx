import type { MeetingListRow } from "@rurove/api-client/resources/sessions";
import { clsx } from "clsx";
import { useState } from "react";
import { useLocale } from "use-intl";
import { CloseIcon } from "../../icons";
import { formatDurationLabel } from "../../meeting-actions/facts/meeting-dates";
import { favoriteToggle } from "../../meeting-actions/meeting-change";
import { useMeetingChange } from "../../meeting-actions/use-meeting-change";
import { useTranslations } from "../../messages";
import { Badge, IconButton, Notice } from "../../ui";
import { formatCalendarDay } from "./calendar-dates";
import { DayMeeting } from "./day-meeting";

interface CalendarDayPopoverProps {
  day: string;
  rows: readonly MeetingListRow[];
  isToday: boolean;
  holiday: string | undefined;
  /** Absent where the day cannot be closed; then it is as long as its meetings */
  onClose?: () => void;
}

/** All meetings of a day. */
export function CalendarDayPopover({ day, rows, isToday, holiday, onClose }: CalendarDayPopoverProps) {
  const t = useTranslations("common.sessions");
  const calendar = useTranslations("common.sessions.calendar");
  const locale = useLocale();
  const { run, isBusy, errorCode } = useMeetingChange();
  const [changed, setChanged] = useState<string | null>(null);
  const seconds = rows.reduce((sum, { duration_seconds }) => sum + (duration_seconds ?? 0), 0);
  const count = rows.length;

  return (
    <>
      <header className="flex items-start border-ink-200 border-b pt-3 pr-2 pb-2.5 pl-4">
        <div className="min-w-0 flex-1">
          <h3 className="num flex flex-wrap items-center gap-x-2 font-semibold text-md leading-5.5">
            {formatCalendarDay(day, locale, { month: "long", day: "numeric" })}
            <span className="font-normal text-ink-600 text-sm">
              {formatCalendarDay(day, locale, { weekday: "long" })}
            </span>
            {isToday && <Badge tone="brand">{calendar("today")}</Badge>}
          </h3>
          {holiday && <p className="text-danger-600 text-xs">{holiday}</p>}
          {count > 0 && (
            <p className="num text-ink-600 text-xs">
              {seconds > 0
                ? calendar("daySummary", { count, duration: formatDurationLabel(seconds, t) })
                : calendar("monthCount", { count })}
            </p>
          )}
        </div>
        {onClose && (
          <IconButton label={t("closeDialog")} size="sm" onClick={onClose}>
            <CloseIcon />
          </IconButton>
        )}
      </header>
      {errorCode && (
        <div className="px-4 pt-3">
          <Notice tone="danger" announce="alert">
            {t("actionFailed", { code: errorCode })}
          </Notice>
        </div>
      )}
      {count === 0 ? (
        <p className="px-4 py-5 text-ink-600">{calendar("dayEmpty")}</p>
      ) : (
        <ul className={clsx("py-1.5 pr-2 pl-4", onClose && "max-h-96 overflow-y-auto overscroll-contain")}>
          {rows.map((row) => (
            <DayMeeting
              key={row.id}
              row={row}
              isBusy={isBusy && changed === row.id}
              onFavorite={() => {
                if (!isBusy) setChanged(row.id);
                void run(favoriteToggle(row), row.title);
              }}
            />
          ))}
        </ul>
      )}
    </>
  );
}
