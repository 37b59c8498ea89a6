import type { SavedItem } from "@rurove/api-client/resources/items";
import { clsx } from "clsx";
import { useRef, useState } from "react";
import { useLocale } from "use-intl";
import { CalendarIcon, PencilIcon } from "../../../icons";
import { useDisplayTimeZone } from "../../../lib/format";
import { useSelected } from "../../../lib/store";
import { dateInTimeZone } from "../../../lib/time-zone";
import { useTranslations } from "../../../messages";
import { formatDueDate } from "../../../saved-items/due-dates";
import { AnchoredPopover, MenuRow } from "../../../ui";
import type { EntryEdits } from "../entry-edits";
import { DUE_TEXT_TONES } from "../groups";
import { settleDay } from "../settle-day";
import { DayForm } from "./day-form";
import { quickDays } from "./quick-days";
import { useDueLabel } from "./use-due-label";

interface DueCellProps {
  row: SavedItem;
  today: string;
  edits: EntryEdits;
  onFailed: (error: unknown) => void;
}

const LOOK = "group relative grid justify-items-end rounded-control px-2 py-0.5 text-right leading-5 num";

/** When the member wants it done; pressed, it changes. */
export function DueCell({ row, today, edits, onFailed }: DueCellProps) {
  const t = useTranslations("common.myList.dueCell");
  const locale = useLocale();
  const zone = useDisplayTimeZone();
  const button = useRef<HTMLButtonElement>(null);
  const [isOpen, setOpen] = useState(false);
  const labelOf = useDueLabel();
  // A choice shows at once, and stays if the session ends before it is saved.
  const due = useSelected(edits.due, ({ text }) => text) || null;

  if (row.done_at) {
    const day = dateInTimeZone(row.done_at, zone);
    return (
      <span className={LOOK}>
        <span className="sr-only">{t("doneOn", { date: formatDueDate(day, locale, "long") })}</span>
        <span aria-hidden="true">{formatDueDate(day, locale)}</span>
        <small aria-hidden="true" className="text-ink-600 text-xs leading-4">
          {t("done")}
        </small>
      </span>
    );
  }

  const choose = (day: string) => {
    setOpen(false);
    button.current?.focus();
    edits.due.type(() => day);
    void settleDay(edits, onFailed);
  };
  const { bucket, main, sub } = labelOf(due, today);
  const opener = {
    ref: button,
    // Another day may put the entry into another group, and the keyboard goes with it.
    id: `my-list-due-${row.id}`,
    type: "button",
    "aria-haspopup": "dialog",
    "aria-expanded": isOpen,
    onClick: () => setOpen(!isOpen),
  } as const;
  return (
    <>
      {due ? (
        <button
          {...opener}
          aria-label={t(bucket === "overdue" ? "labelOverdue" : "label", {
            date: formatDueDate(due, locale, "long"),
          })}
          title={t("changeHint")}
          className={clsx(LOOK, "hover:bg-ink-100 aria-expanded:bg-ink-100", DUE_TEXT_TONES[bucket])}
        >
          <PencilIcon
            size={14}
            className="absolute top-1/2 right-full -translate-y-1/2 text-ink-500 opacity-0 group-hover:opacity-100 group-focus-visible:opacity-100"
          />
          <span className="font-medium">{main}</span>
          {sub && (
            <small className={clsx("text-xs leading-4", bucket !== "overdue" && "text-ink-600")}>{sub}</small>
          )}
        </button>
      ) : (
        <button
          {...opener}
          aria-label={t("setLabel")}
          title={t("setHint")}
          className="inline-flex h-7 items-center gap-1.5 whitespace-nowrap rounded-pill border border-ink-300 border-dashed px-2.5 text-ink-600 text-xs hover:bg-ink-100 aria-expanded:bg-ink-100"
        >
          <CalendarIcon size={14} />
          {t("set")}
        </button>
      )}
      {isOpen && button.current && (
        <AnchoredPopover
          anchor={button.current}
          label={t("title")}
          width={288}
          align="end"
          onClose={() => setOpen(false)}
        >
          <h3 className="px-2.5 pt-1.5 pb-1 font-semibold text-xs">{t("title")}</h3>
          {row.due_text && (
            <p className="num px-2.5 pb-1.5 text-ink-600 text-xs">{t("recorded", { value: row.due_text })}</p>
          )}
          {quickDays(today).map(([name, day]) => (
            <MenuRow key={name} onClick={() => choose(day)}>
              <span className="flex justify-between gap-3">
                {t(name)}
                <span className="num text-ink-600">{formatDueDate(day, locale)}</span>
              </span>
            </MenuRow>
          ))}
          <div className={clsx("mt-2 border-ink-200 border-t p-2.5", due && "mb-2 border-b")}>
            <DayForm due={due ?? ""} onChoose={choose} />
          </div>
          {due && (
            <MenuRow danger onClick={() => choose("")}>
              {t("clear")}
            </MenuRow>
          )}
        </AnchoredPopover>
      )}
    </>
  );
}
