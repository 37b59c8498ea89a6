import type { SavedItem } from "@rurove/api-client/resources/items";
import { clsx } from "clsx";
import { useLocale } from "use-intl";
import { CalendarIcon, ChevronRightIcon, PencilIcon } from "../../../icons";
import { useDisplayTimeZone } from "../../../lib/format";
import { dateInTimeZone } from "../../../lib/time-zone";
import { useTranslations } from "../../../messages";
import { formatDueDate } from "../../../saved-items/due-dates";
import { Badge } from "../../../ui";
import { EntryTick } from "../entry/entry-tick";
import { useDueLabel } from "../entry/use-due-label";
import { DUE_TEXT_TONES } from "../groups";
import type { MyList } from "../use-my-list";

interface PhoneRowProps {
  row: SavedItem;
  today: string;
  list: MyList;
  /** It has just come here from another group. */
  isMoved: boolean;
  onOpen: (opener: HTMLElement) => void;
}

export function PhoneRow({ row, today, list, isMoved, onOpen }: PhoneRowProps) {
  const t = useTranslations("common.myList");
  const locale = useLocale();
  const zone = useDisplayTimeZone();
  const labelOf = useDueLabel();
  const { bucket, main, sub } = labelOf(row.due_on, today);
  const motion = list.motions[row.id];
  const line = "mt-1 flex min-w-0 items-center gap-1.25 text-xs";
  return (
    <li
      className={clsx(
        "group/row grid transition-[grid-template-rows,opacity,background-color] duration-260",
        motion === "leaving" ? "grid-rows-[0fr] overflow-hidden opacity-0" : "grid-rows-[1fr]",
        isMoved && "bg-brand-soft",
      )}
    >
      <div
        className={clsx(
          "grid min-h-0 grid-cols-[44px_minmax(0,1fr)] gap-x-1 pl-1",
          motion === "leaving" && "overflow-hidden",
        )}
      >
        <EntryTick
          row={row}
          motion={motion}
          onToggle={(byKeyboard) => void list.toggleDone(row, byKeyboard)}
        />
        <button
          type="button"
          aria-haspopup="dialog"
          data-open={row.id}
          onClick={({ currentTarget }) => onOpen(currentTarget)}
          className="grid min-h-16 grid-cols-[minmax(0,1fr)_20px] items-center gap-x-2 border-ink-200 py-2.75 pr-3 text-left -outline-offset-2 group-not-first/row:border-t"
        >
          <span className={clsx("min-w-0", motion && "opacity-50")}>
            <span
              className={clsx(
                "line-clamp-2 font-medium text-[0.9375rem] leading-[1.45]",
                motion === "pressing" && "line-through",
              )}
            >
              {row.title}
            </span>
            <span
              className={clsx(
                line,
                "num flex-wrap whitespace-nowrap",
                bucket === "overdue" && !row.done_at ? "text-danger-600" : "text-ink-600",
              )}
            >
              {row.done_at ? (
                <>
                  <span>{formatDueDate(dateInTimeZone(row.done_at, zone), locale)}</span>
                  {t("dueCell.done")}
                </>
              ) : (
                <>
                  <CalendarIcon size={14} />
                  <span className={clsx("font-medium", DUE_TEXT_TONES[bucket] ?? "text-ink-900")}>
                    {main}
                  </span>
                  {sub}
                </>
              )}
              {row.has_newer_version && <Badge tone="warn">{t("meta.newer")}</Badge>}
            </span>
            {row.memo && (
              <span className={clsx(line, "text-ink-600")}>
                <PencilIcon size={14} className="text-ink-500" />
                <span className="truncate">{row.memo}</span>
              </span>
            )}
          </span>
          <ChevronRightIcon className="text-ink-400" />
        </button>
      </div>
    </li>
  );
}
