import type { MeetingList } from "@rurove/api-client/resources/sessions";
import { useEffect, useRef } from "react";
import { CalendarIcon, FiltersIcon } from "../../icons";
import { useTranslations } from "../../messages";
import { Button, Chip, ChipStrip, CountBadge, IconButton, StatusDot } from "../../ui";
import {
  activeFilterCount,
  type FilterChip,
  filterChipOf,
  filterStateOfChip,
  type MeetingFilters,
} from "../filters/meeting-filters";
import type { MeetingFiltering } from "../filters/use-meeting-filters";
import type { MeetingsView } from "../use-meetings-view";
import { PhoneFilterSheet } from "./phone-filter-sheet";
import type { PhoneView } from "./use-phone-view";

interface PhoneControlsProps {
  list: MeetingList;
  filtering: MeetingFiltering;
  /** The filters that count in the view on screen */
  filters: MeetingFilters;
  phone: PhoneView;
  /** How many meetings the filters leave */
  count: number;
  isCalendar: boolean;
  onView: (view: MeetingsView) => void;
}

/** Which meetings a phone shows, and how. */
export function PhoneControls({
  list,
  filtering,
  filters,
  phone,
  count,
  isCalendar,
  onView,
}: PhoneControlsProps) {
  const t = useTranslations("common.sessions");
  const filterButton = useRef<HTMLButtonElement>(null);
  const isTrash = filters.tab === "trash";
  const pressed = filterChipOf(filters);
  const filterCount = activeFilterCount(filters);
  const closeSheet = () => phone.setSheetOpen(false);
  return (
    <>
      <ChipStrip
        label={t("phone.statusChips")}
        value={pressed ?? ""}
        tools={
          !isTrash && (
            <>
              <Button
                ref={filterButton}
                type="button"
                variant="ghost"
                aria-haspopup="dialog"
                aria-label={filterCount > 0 ? t("phone.filtersActive", { count: filterCount }) : undefined}
                className="h-touch px-2 text-xs"
                onClick={() => phone.setSheetOpen(true)}
              >
                <FiltersIcon size={18} />
                {t("filtersLabel")}
                {filterCount > 0 && <CountBadge count={filterCount} />}
              </Button>
              {list.sessions.length > 0 && (
                <IconButton
                  label={t("calendar.calendar")}
                  size="lg"
                  aria-pressed={isCalendar}
                  onClick={() => onView(isCalendar ? "list" : "calendar")}
                >
                  <CalendarIcon size={20} />
                </IconButton>
              )}
            </>
          )
        }
      >
        <StatusChips
          list={list}
          pressed={pressed}
          onPress={(chip) => filtering.change(filterStateOfChip(chip))}
        />
      </ChipStrip>
      {phone.isSheetOpen && !isTrash && (
        <PhoneFilterSheet
          filters={filtering.filters}
          onChange={filtering.change}
          choices={list.filters}
          hasDates={!isCalendar}
          order={isCalendar ? undefined : { value: phone.sort, onChange: phone.setSort }}
          count={count}
          onClear={() => {
            filtering.clear();
            closeSheet();
          }}
          onOpenTrash={() => {
            filtering.change({ tab: "trash" });
            closeSheet();
          }}
          onClose={closeSheet}
          returnFocus={filterButton.current}
        />
      )}
    </>
  );
}

interface StatusChipsProps {
  list: MeetingList;
  pressed: FilterChip | null;
  onPress: (chip: Exclude<FilterChip, "trash">) => void;
}

/** The states by which meetings are chosen. The trash is shown, but not offered. */
function StatusChips({ list: { sessions, pending }, pressed, onPress }: StatusChipsProps) {
  const t = useTranslations("common.sessions");
  const trashChip = useFocusOnArrival(pressed === "trash");
  const chip = (id: Exclude<FilterChip, "trash">, label: string, count: number, dot?: "warn" | "danger") => (
    <Chip key={id} aria-pressed={pressed === id} onClick={() => onPress(id)}>
      {dot && <StatusDot tone={dot} className="size-1.5" />}
      {label}
      <span className={pressed === id ? "num font-normal" : "num font-normal text-ink-600"}>{count}</span>
    </Chip>
  );
  const failedPushes = sessions.filter(({ has_failed_push }) => has_failed_push).length;
  const favorites = sessions.filter(({ is_favorite }) => is_favorite).length;
  return (
    <>
      {chip("all", t("filterAll"), sessions.length)}
      {chip("draft", t("minutesStatus.draft"), pending.draft_minutes, "warn")}
      {chip("failed", t("minutesStatus.failed"), pending.failed_sessions, "danger")}
      {(pending.failed_pushes > 0 || pressed === "push") &&
        chip("push", t("pushFailed"), failedPushes, "danger")}
      {chip("favorites", t("favorites"), favorites)}
      {pressed === "trash" && (
        <Chip ref={trashChip} aria-pressed>
          {t("trash")}
        </Chip>
      )}
    </>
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
