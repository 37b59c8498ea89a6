import type { MeetingList } from "@rurove/api-client/resources/sessions";
import { type RefObject, useEffect, useMemo, useRef } from "react";
import { useDisplayTimeZone } from "../lib/format";
import { useIsPhone } from "../lib/viewport";
import { FilterPanel } from "./filters/filter-panel";
import { hasFilters, matchesMeetingFilters, pageResetKey, withoutDates } from "./filters/meeting-filters";
import type { useMeetingFilters } from "./filters/use-meeting-filters";
import { MeetingsBody } from "./meetings-body";
import { MeetingsToolbar } from "./meetings-toolbar";
import { PhoneControls } from "./phone/phone-controls";
import { usePhoneView } from "./phone/use-phone-view";
import { useTableView } from "./table/use-table-view";
import { TrashView } from "./trash/trash-view";
import { useTrash } from "./trash/use-trash";
import type { MeetingsView } from "./use-meetings-view";

interface MeetingsAreaProps {
  list: MeetingList;
  filtering: ReturnType<typeof useMeetingFilters>;
  isCalendar: boolean;
  onView: (view: MeetingsView) => void;
}

/** The meetings themselves, under what chooses among them. */
export function MeetingsArea({ list, filtering, isCalendar, onView }: MeetingsAreaProps) {
  const isPhone = useIsPhone();
  const zone = useDisplayTimeZone();
  const filters = useMemo(
    () => (isCalendar ? withoutDates(filtering.filters) : filtering.filters),
    [isCalendar, filtering.filters],
  );
  const rows = useMemo(
    () => list.sessions.filter((row) => matchesMeetingFilters(row, filters, zone)),
    [list.sessions, filters, zone],
  );
  const filterKey = pageResetKey(filters);
  const table = useTableView(filterKey);
  const phone = usePhoneView(filterKey);
  const isTrash = filters.tab === "trash";
  const trash = useTrash(isTrash);
  const area = useRef<HTMLElement>(null);
  useFilteredInView(area, filtering, isPhone);
  usePhoneListFromTop(area, `${phone.view} ${isCalendar}`, isPhone);

  const hasOptions = !isTrash && list.sessions.length > 0;
  const offersPush = filters.failedPushes || list.pending.failed_pushes > 0;
  return (
    <section ref={area} data-app-tour="meetings-list">
      {isPhone ? (
        <PhoneControls {...{ list, filtering, filters, phone, isCalendar, onView }} count={rows.length} />
      ) : (
        <div className={isCalendar ? "pt-1 pb-3" : "py-3"}>
          <MeetingsToolbar
            tab={filters.tab}
            onTab={(tab) => filtering.change({ tab })}
            counts={{
              all: list.sessions.length,
              favorites: list.sessions.filter(({ is_favorite }) => is_favorite).length,
            }}
            options={
              hasOptions
                ? {
                    view: isCalendar ? "calendar" : "list",
                    onView,
                    isFilterOpen: filtering.isOpen,
                    isFiltered: hasFilters(filters),
                    onFilters: () => filtering.change({ filtersOpen: !filtering.isOpen }),
                  }
                : undefined
            }
          />
        </div>
      )}
      {!isPhone && hasOptions && filtering.isOpen && (
        <div className="pb-3">
          <FilterPanel
            filters={filters}
            onChange={filtering.change}
            choices={list.filters}
            offersPush={offersPush}
            hasDates={!isCalendar}
            count={rows.length}
            onClear={filtering.clear}
          />
        </div>
      )}
      {isTrash ? (
        <TrashView {...trash} />
      ) : (
        <MeetingsBody {...{ list, rows, filters, table, phone, isCalendar }} />
      )}
    </section>
  );
}

/** Whoever filters wants to see the result: the list moves to the top, unless the page has just been returned to. */
function useFilteredInView(
  area: RefObject<HTMLElement | null>,
  { isOpen, isRecalled, filters }: ReturnType<typeof useMeetingFilters>,
  isPhone: boolean,
): void {
  const isReturning = useRef(isRecalled);
  // biome-ignore lint/correctness/useExhaustiveDependencies: another folder is another list
  useEffect(() => {
    const stays = isReturning.current;
    isReturning.current = false;
    if (isOpen && !isPhone && !stays) area.current?.scrollIntoView({ block: "start" });
  }, [area, isOpen, isPhone, filters.project]);
}

/** The controls of a phone stay in view while it scrolls: what they bring begins at its top. */
function usePhoneListFromTop(area: RefObject<HTMLElement | null>, view: string, isPhone: boolean): void {
  const shown = useRef(view);
  useEffect(() => {
    if (view === shown.current) return;
    shown.current = view;
    if (!isPhone || !area.current) return;
    if (area.current.getBoundingClientRect().top < 0) area.current.scrollIntoView({ block: "start" });
  }, [area, view, isPhone]);
}
