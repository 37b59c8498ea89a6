import { type Ref, useEffect, useRef } from "react";
import { CalendarIcon, FiltersIcon } from "../../icons";
import { useTranslations } from "../../messages";
import { Button, Chip, CountBadge, IconButton, ScrollEdgeShades, StatusDot, useScrollEdges } from "../../ui";
import type { FilterChip } from "../filters/filter-chips";
import type { MeetingsView } from "../use-meetings-view";

export type ChipCounts = Record<Exclude<FilterChip, "trash">, number>;

interface PhoneStatusChipsProps {
  counts: ChipCounts;
  /** Whether some meetings could not be sent on */
  offersPush: boolean;
  pressed: FilterChip | null;
  onChip: (chip: Exclude<FilterChip, "trash">) => void;
  filterCount: number;
  filterButton: Ref<HTMLButtonElement>;
  /** Absent where nothing can be filtered */
  onOpenFilters?: () => void;
  /** Absent where there is no calendar */
  view?: { value: MeetingsView; onChange: (view: MeetingsView) => void };
}

/** What phones have in place of tabs and filter panel. */
export function PhoneStatusChips({
  counts,
  offersPush,
  pressed,
  onChip,
  filterCount,
  filterButton,
  onOpenFilters,
  view,
}: PhoneStatusChipsProps) {
  const t = useTranslations("common.sessions");
  const strip = useRef<HTMLFieldSetElement>(null);
  const { start, end, onScroll } = useScrollEdges(strip, pressed ?? "");
  const trashChip = useFocusOnArrival(pressed === "trash");

  const chip = (key: Exclude<FilterChip, "trash">, label: string, dot?: "warn" | "danger") => (
    <Chip key={key} aria-pressed={pressed === key} onClick={() => onChip(key)}>
      {dot && <StatusDot tone={dot} className="size-1.5" />}
      {label}
      <span className={pressed === key ? "num font-normal" : "num font-normal text-ink-600"}>
        {counts[key]}
      </span>
    </Chip>
  );
  return (
    <div className="sticky top-0 z-2 flex items-center bg-canvas pt-0.5 pr-1.5 pb-2">
      <div className="relative min-w-0 flex-1">
        <fieldset
          ref={strip}
          aria-label={t("phone.statusChips")}
          onScroll={onScroll}
          className="flex min-w-0 gap-1.5 overflow-x-auto py-0.5 pr-5 pl-4 [scrollbar-width:none]"
        >
          {chip("all", t("filterAll"))}
          {chip("draft", t("minutesStatus.draft"), "warn")}
          {chip("failed", t("minutesStatus.failed"), "danger")}
          {(offersPush || pressed === "push") && chip("push", t("pushFailed"), "danger")}
          {chip("favorites", t("favorites"))}
          {pressed === "trash" && (
            <Chip ref={trashChip} aria-pressed>
              {t("trash")}
            </Chip>
          )}
        </fieldset>
        <ScrollEdgeShades start={start} end={end} tone="canvas" />
      </div>
      {onOpenFilters && (
        <Button
          ref={filterButton}
          type="button"
          variant="ghost"
          aria-haspopup="dialog"
          aria-label={filterCount > 0 ? t("phone.filtersActive", { count: filterCount }) : undefined}
          className="h-touch px-2 text-xs"
          onClick={onOpenFilters}
        >
          <FiltersIcon size={18} />
          {t("filtersLabel")}
          {filterCount > 0 && <CountBadge count={filterCount} />}
        </Button>
      )}
      {view && (
        <IconButton
          label={t("calendar.calendar")}
          size="lg"
          aria-pressed={view.value === "calendar"}
          onClick={() => view.onChange(view.value === "calendar" ? "list" : "calendar")}
        >
          <CalendarIcon size={20} />
        </IconButton>
      )}
    </div>
  );
}

/** The way into the trash closes behind the member, whose focus must go somewhere. */
function useFocusOnArrival(isThere: boolean) {
  const target = useRef<HTMLButtonElement>(null);
  const wasThere = useRef(isThere);
  useEffect(() => {
    if (isThere && !wasThere.current) target.current?.focus();
    wasThere.current = isThere;
  }, [isThere]);
  return target;
}
