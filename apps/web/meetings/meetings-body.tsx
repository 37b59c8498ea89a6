import type { MeetingList, MeetingListRow } from "@rurove/api-client/resources/sessions";
import { useMemo } from "react";
import { ChatsIcon, StarIcon } from "../icons";
import { useDisplayTimeZone } from "../lib/format";
import { dateInTimeZone } from "../lib/time-zone";
import { useIsPhone } from "../lib/viewport";
import { useTranslations } from "../messages";
import { useHasSeat } from "../service/usage";
import { EmptyState } from "../ui";
import { MeetingsCalendar } from "./calendar/meetings-calendar";
import type { MeetingFilters } from "./filters/meeting-filters";
import { PhoneMeetingList } from "./phone/phone-meeting-list";
import type { PhoneView } from "./phone/use-phone-view";
import { MeetingsTable } from "./table/meetings-table";
import type { TableView } from "./table/use-table-view";

interface MeetingsBodyProps {
  list: MeetingList;
  /** Those of the list that pass the filters */
  rows: MeetingListRow[];
  filters: MeetingFilters;
  table: TableView;
  phone: PhoneView;
  isCalendar: boolean;
}

/** Calendar, phone list or table; or why there is nothing to see. */
export function MeetingsBody({ list, rows, filters, table, phone, isCalendar }: MeetingsBodyProps) {
  const t = useTranslations("common.sessions");
  const isPhone = useIsPhone();
  const zone = useDisplayTimeZone();
  const hasSeat = useHasSeat();
  const firstDay = useMemo(
    () => (isCalendar ? oldestDay(list.sessions, zone) : null),
    [isCalendar, list.sessions, zone],
  );

  if (list.sessions.length === 0) {
    const line = t(hasSeat === false ? "emptyWithoutSeat" : "empty");
    return <EmptyState icon={<ChatsIcon size={32} strokeWidth={1.4} />} line={line} />;
  }
  const view = () => {
    if (isCalendar) return <MeetingsCalendar rows={rows} firstDay={firstDay} phone={isPhone} />;
    if (rows.length === 0) {
      const isFavorites = filters.tab === "favorites";
      const Icon = isFavorites ? StarIcon : ChatsIcon;
      const hasNone = isFavorites && !list.sessions.some(({ is_favorite }) => is_favorite);
      const line = hasNone ? (isPhone ? "phone.noFavorites" : "noFavorites") : "noResults";
      return <EmptyState icon={<Icon size={32} strokeWidth={1.4} />} line={t(line)} />;
    }
    if (isPhone) return <PhoneMeetingList rows={rows} view={phone} />;
    return <MeetingsTable rows={rows} view={table} />;
  };
  return (
    <>
      {view()}
      <p className="phrase px-4 pt-4 text-ink-600 text-xs sm:px-0">{t("scopeNote")}</p>
    </>
  );
}

function oldestDay(rows: readonly MeetingListRow[], zone: string): string | null {
  const oldest = rows.reduce(
    (earliest, { created_at }) => Math.min(earliest, Date.parse(created_at)),
    Number.POSITIVE_INFINITY,
  );
  return Number.isFinite(oldest) ? dateInTimeZone(oldest, zone) : null;
}
