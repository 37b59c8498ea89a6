import type { SavedItem } from "@rurove/api-client/resources/items";
import { clsx } from "clsx";
import { useEffect, useEffectEvent, useRef } from "react";
import { useLocale } from "use-intl";
import { CheckIcon } from "../../../icons";
import { useSelected } from "../../../lib/store";
import { daysUntil } from "../../../lib/time-zone";
import { useTranslations } from "../../../messages";
import { dueBucket, formatDueDate } from "../../../saved-items/due-dates";
import { changeErrorCode } from "../../../service/refusal";
import { Button } from "../../../ui";
import { DayForm } from "../entry/day-form";
import { quickDays } from "../entry/quick-days";
import type { EntryEdits } from "../entry-edits";
import { DUE_TEXT_TONES } from "../groups";
import { settleDay } from "../settle-day";

interface DueSetterProps {
  row: SavedItem;
  today: string;
  edits: EntryEdits;
  /** Told once, when the member is through with it and the day is stored */
  onSet: (day: string) => void;
  onFailed: (error: unknown) => void;
}

export function DueSetter({ row, today, edits, onSet, onFailed }: DueSetterProps) {
  const { due } = edits;
  const t = useTranslations("common.myList");
  const locale = useLocale();
  const { text: day, isSaving, hasChanges, problem } = useSelected(due, (state) => state);
  const begun = useRef(day);
  const tell = useEffectEvent(async () => {
    const { text } = due.getState();
    if (text !== begun.current && (await settleDay(edits, onFailed))) onSet(text);
  });
  useEffect(() => () => void tell(), []);

  const choose = (next: string) => {
    due.type(() => next);
    void due.save();
  };
  const bucket = dueBucket(day || null, today);
  const days = day ? daysUntil(day, today) : 0;
  const distance = {
    overdue: t("dueCell.overdueBy", { n: -days }),
    today: t("dueCell.today"),
    week: days === 1 ? t("dueCell.tomorrow") : t("dueCell.inDays", { n: days }),
    later: null,
    none: null,
  }[bucket];
  return (
    <section aria-label={t("dueCell.title")} className="grid gap-1">
      <header className="flex items-center justify-between gap-3">
        <h3 className="font-semibold">{t("dueCell.title")}</h3>
        <span role="status" className="text-xs">
          {isSaving ? (
            t("expand.saving")
          ) : problem?.kind === "failed" ? (
            <span className="text-danger-600">
              {t("expand.saveError", { code: changeErrorCode(problem.error) })}
            </span>
          ) : (
            day !== begun.current &&
            !hasChanges && (
              <span className="inline-flex items-center gap-1 text-ok-700">
                <CheckIcon size={12} />
                {t("expand.saved")}
              </span>
            )
          )}
        </span>
      </header>
      <p className="num flex items-baseline gap-2">
        <span className={clsx("font-semibold", DUE_TEXT_TONES[bucket])}>
          {day ? formatDueDate(day, locale, "long") : t("due.none")}
        </span>
        {distance}
      </p>
      {row.due_text && (
        <p className="num text-ink-600 text-xs">{t("dueCell.recorded", { value: row.due_text })}</p>
      )}
      <div className="my-2 grid grid-cols-3 gap-2">
        {quickDays(today).map(([name, quick]) => (
          <button
            key={name}
            type="button"
            aria-pressed={quick === day}
            onClick={() => quick !== day && choose(quick)}
            className="grid place-items-center rounded-control border border-ink-300 px-1.5 py-1.75 text-center font-medium leading-5 aria-pressed:border-brand-600 aria-pressed:bg-brand-soft aria-pressed:text-brand-700"
          >
            {t(`dueCell.${name}`)}
            <span className="num font-normal text-xs leading-4">{formatDueDate(quick, locale)}</span>
          </button>
        ))}
      </div>
      <DayForm due={day} large onChoose={choose} />
      {day && (
        <Button
          type="button"
          variant="ghost"
          size="lg"
          className="-mb-3 -ml-3 justify-self-start text-danger-600"
          onClick={() => choose("")}
        >
          {t("dueCell.clear")}
        </Button>
      )}
    </section>
  );
}
