import { useId } from "react";
import { ChevronLeftIcon, ChevronRightIcon } from "../../icons";
import { useTranslations } from "../../messages";
import { Button, IconButton, Switch } from "../../ui";

interface CalendarHeadProps {
  title: string;
  /** Meetings of the month, and those of them that fall on hidden days */
  count: number;
  hiddenCount: number;
  canGoBack: boolean;
  canGoOn: boolean;
  /** By so many months */
  onTurn: (months: number) => void;
  onToday: () => void;
  weekend: boolean;
  onWeekend: (weekend: boolean) => void;
}

export function CalendarHead({
  title,
  count,
  hiddenCount,
  canGoBack,
  canGoOn,
  onTurn,
  onToday,
  weekend,
  onWeekend,
}: CalendarHeadProps) {
  const t = useTranslations("common.sessions.calendar");
  const noteId = useId();
  const note = hiddenCount > 0 ? t("weekendHiddenNote", { count: hiddenCount }) : undefined;
  return (
    <header className="flex flex-wrap items-center gap-1 py-2 pr-4 pl-2.5">
      <IconButton label={t("prevMonth")} disabled={!canGoBack} onClick={() => onTurn(-1)}>
        <ChevronLeftIcon size={20} />
      </IconButton>
      <IconButton label={t("nextMonth")} disabled={!canGoOn} onClick={() => onTurn(1)}>
        <ChevronRightIcon size={20} />
      </IconButton>
      <h2 aria-live="polite" className="num mr-2.5 ml-1 font-semibold text-md">
        {title}
      </h2>
      <Button type="button" size="sm" onClick={onToday}>
        {t("today")}
      </Button>
      <div className="ml-auto flex items-center gap-2.5">
        <span className="num text-ink-600">{t("monthCount", { count })}</span>
        <span aria-hidden="true">{t("weekend")}</span>
        <Switch
          checked={weekend}
          onChange={onWeekend}
          aria-label={t("weekendLabel")}
          aria-describedby={note && noteId}
        />
        {note && (
          <span title={note} className="num text-ink-600 text-xs">
            <span aria-hidden="true">{t("weekendHidden", { count: hiddenCount })}</span>
            <span id={noteId} className="sr-only">
              {note}
            </span>
          </span>
        )}
      </div>
    </header>
  );
}
