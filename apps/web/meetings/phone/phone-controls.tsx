import type { MeetingList } from "@rurove/api-client/resources/sessions";
import { useRef } from "react";
import { activeFilterCount, filterChipOf, filterStateOfChip } from "../filters/filter-chips";
import type { MeetingFilters } from "../filters/meeting-filters";
import type { useMeetingFilters } from "../filters/use-meeting-filters";
import type { MeetingsView } from "../use-meetings-view";
import { PhoneFilterSheet } from "./phone-filter-sheet";
import { PhoneStatusChips } from "./phone-status-chips";
import type { usePhoneView } from "./use-phone-view";

interface PhoneControlsProps {
  list: MeetingList;
  filtering: ReturnType<typeof useMeetingFilters>;
  /** The filters that count in the view on screen */
  filters: MeetingFilters;
  phone: ReturnType<typeof usePhoneView>;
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
  const filterButton = useRef<HTMLButtonElement>(null);
  const { sessions, pending } = list;
  const isTrash = filters.tab === "trash";
  const closeSheet = () => phone.setSheetOpen(false);
  return (
    <>
      <PhoneStatusChips
        counts={{
          all: sessions.length,
          draft: pending.draft_minutes,
          failed: pending.failed_sessions,
          push: sessions.filter(({ has_failed_push }) => has_failed_push).length,
          favorites: sessions.filter(({ is_favorite }) => is_favorite).length,
        }}
        offersPush={pending.failed_pushes > 0}
        pressed={filterChipOf(filters)}
        onChip={(chip) => filtering.change(filterStateOfChip(chip))}
        filterCount={activeFilterCount(filters)}
        filterButton={filterButton}
        onOpenFilters={isTrash ? undefined : () => phone.setSheetOpen(true)}
        view={
          isTrash || sessions.length === 0
            ? undefined
            : { value: isCalendar ? "calendar" : "list", onChange: onView }
        }
      />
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
