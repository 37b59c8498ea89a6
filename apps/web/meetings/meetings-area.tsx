import type { MeetingList } from "@rurove/api-client/resources/sessions";
import { type RefObject, useEffect, useMemo, useRef } from "react";
import { useIsPhone } from "../lib/viewport";
import { useKeptFocus } from "../ui";
import { FilterPanel } from "./filters/filter-panel";
import { hasFilters, pageResetKey, withoutDates } from "./filters/meeting-filters";
import type { MeetingFiltering } from "./filters/use-meeting-filters";
import type { LoadedMeetings } from "./list/use-meeting-list";
import { MeetingsBody } from "./meetings-body";
import { MeetingsToolbar } from "./meetings-toolbar";
import { PhoneControls } from "./phone/phone-controls";
import { usePhoneView } from "./phone/use-phone-view";
import { RefreshFailedNotice } from "./refresh-failed-notice";
import { useTableView } from "./table/use-table-view";
import { TrashView, useTrash } from "./trash/trash-view";
import type { MeetingsView } from "./use-meetings-view";
import { useShownMeetings } from "./use-shown-meetings";

interface MeetingsAreaProps {
  list: MeetingList;
  refreshFailed: LoadedMeetings["refreshFailed"];
  filtering: MeetingFiltering;
  isCalendar: boolean;
  onView: (view: MeetingsView) => void;
}

/** The meetings themselves, under what chooses among them. */
export function MeetingsArea({ list, refreshFailed, filtering, isCalendar, onView }: MeetingsAreaProps) {
  const isPhone = useIsPhone();
  const filters = useMemo(
    () => (isCalendar ? withoutDates(filtering.filters) : filtering.filters),
    [isCalendar, filtering.filters],
  );
  // Dates that the calendar leaves out still hold when the list comes back.
  const filterKey = pageResetKey(filtering.filters);
  const table = useTableView(filterKey);
  const phone = usePhoneView(filterKey);
  const rows = useShownMeetings(list.sessions, filters, {
    isCalendar,
    isPhone,
    tableSort: table.sort,
    phoneSort: phone.sort,
  });
  const isTrash = filters.tab === "trash";
  const trash = useTrash(isTrash);
  const area = useRef<HTMLElement>(null);
  useLinkedInView(area, filtering, isPhone);
  // On phones the controls stay in view, and every filter and order is another view.
  useViewFromTop(area, `${isPhone && phone.key} ${isCalendar}`);
  useKeptFocus(area);

  const hasOptions = !isTrash && list.sessions.length > 0;
  const offersPush = filters.failedPushes || list.pending.failed_pushes > 0;
  return (
    <section ref={area} data-app-tour="meetings-list">
      <RefreshFailedNotice failure={refreshFailed} />
      {isPhone ? (
        <PhoneControls {...{ list, filtering, filters, phone, isCalendar, onView }} count={rows.length} />
      ) : (
        <div className="py-3 3xl:pt-0">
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

/**
 * Whoever follows a link to the meetings of a folder finds them at the top of the page. Afterwards nothing scrolls: the
 * button that opens the filters would have left the pointer, and another press there would clear them.
 */
function useLinkedInView(
  area: RefObject<HTMLElement | null>,
  { isOpen, isRecalled }: MeetingFiltering,
  isPhone: boolean,
): void {
  const isLinked = useRef(isOpen && !isRecalled && !isPhone);
  useEffect(() => {
    if (isLinked.current) area.current?.scrollIntoView({ block: "start" });
  }, [area]);
}

/** Another view begins at its top: the head above it may have another height, and its controls must not scroll away. */
function useViewFromTop(area: RefObject<HTMLElement | null>, view: string): void {
  const shown = useRef(view);
  useEffect(() => {
    if (view === shown.current) return;
    shown.current = view;
    const scroller = area.current?.closest("main");
    if (!area.current || !scroller) return;
    const isAbove = area.current.getBoundingClientRect().top < scroller.getBoundingClientRect().top;
    if (isAbove) area.current.scrollIntoView({ block: "start" });
  }, [area, view]);
}
