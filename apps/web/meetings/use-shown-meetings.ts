import type { MeetingListRow } from "@rurove/api-client/resources/sessions";
import { useMemo } from "react";
import { useLocale } from "use-intl";
import { useDisplayTimeZone } from "../lib/format";
import { useMeetingFolderName } from "../meeting-actions/facts/use-meeting-facts";
import { filterMeetings, type MeetingFilters } from "./filters/meeting-filters";
import { type PhoneSort, sortMeetings } from "./phone/phone-order";
import { sortTable, type TableSort } from "./table/table-sort";

/** What decides about the order; the calendar has its own. */
interface MeetingsOrder {
  isCalendar: boolean;
  isPhone: boolean;
  tableSort: TableSort;
  phoneSort: PhoneSort;
}

/** The meetings that pass the filters, in the order of the view on screen. */
export function useShownMeetings(
  meetings: MeetingListRow[],
  filters: MeetingFilters,
  { isCalendar, isPhone, tableSort, phoneSort }: MeetingsOrder,
): MeetingListRow[] {
  const locale = useLocale();
  const zone = useDisplayTimeZone();
  const folderName = useMeetingFolderName();
  // Before they are filtered: sorting takes longest, and the order stays while somebody types.
  const sorted = useMemo(() => {
    if (isCalendar) return meetings;
    if (isPhone) return sortMeetings(meetings, phoneSort, locale);
    return sortTable(meetings, tableSort, locale, folderName);
  }, [meetings, isCalendar, isPhone, phoneSort, tableSort, locale, folderName]);
  return useMemo(() => filterMeetings(sorted, filters, zone), [sorted, filters, zone]);
}
