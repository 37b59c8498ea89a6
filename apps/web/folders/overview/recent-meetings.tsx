import type { MeetingList, MeetingListRow } from "@rurove/api-client/resources/sessions";
import { useId } from "react";
import { useLocale } from "use-intl";
import { DocumentIcon } from "../../icons";
import { folderMeetingsPath } from "../../lib/paths";
import { spokenLanguage } from "../../lib/spoken-language";
import { useReturn } from "../../lib/use-return";
import { useIsPhone } from "../../lib/viewport";
import { meetingHref } from "../../meeting-actions/facts/meeting-href";
import { MeetingStatusChip } from "../../meeting-actions/facts/meeting-status-chip";
import { useMeetingFacts } from "../../meeting-actions/facts/use-meeting-facts";
import { useTranslations } from "../../messages";
import { AppLink } from "../../navigation/app-link";
import { type LoadedAnswer, useLoadedAnswer } from "../../service/loaded-answer";
import { refusalOf } from "../../service/refusal";
import { ErrorNoticeWithRetry, Skeleton } from "../../ui";
import { newestMeetings } from "./newest-meetings";

interface RecentMeetingsProps {
  folderId: string;
  loaded: LoadedAnswer<MeetingList | undefined>;
}

/** What the team has met about last. */
export function RecentMeetings({ folderId, loaded }: RecentMeetingsProps) {
  const t = useTranslations("common.projects");
  const locale = useLocale();
  const headingId = useId();
  const { data, error, refetch } = useLoadedAnswer(loaded);
  useReturn(() => void refetch());
  const meetings = data?.sessions;
  return (
    <section aria-labelledby={headingId}>
      <header className="mb-1 flex items-center justify-between gap-3 max-sm:min-h-touch">
        <h2 id={headingId} className="font-semibold text-md">
          {t("recentTitle")}
        </h2>
        {meetings && meetings.length > 0 && (
          <AppLink href={folderMeetingsPath(locale, folderId)} className="num text-link text-xs">
            {t("viewAll", { n: meetings.length })}
          </AppLink>
        )}
      </header>
      {meetings && meetings.length > 0 && (
        <ul className="grid-cols-[minmax(0,1fr)_max-content_max-content] gap-x-4 sm:grid">
          {newestMeetings(meetings).map((row) => (
            <RecentMeeting key={row.id} row={row} />
          ))}
        </ul>
      )}
      {meetings?.length === 0 && <NoMeetings />}
      {!meetings && error && (
        <ErrorNoticeWithRetry
          message={t("recentFailed", { code: refusalOf(error).code })}
          retryLabel={t("recentRetry")}
          onRetry={() => void refetch()}
        />
      )}
      {!meetings && !error && <LoadingMeetings />}
    </section>
  );
}

function RecentMeeting({ row }: { row: MeetingListRow }) {
  const locale = useLocale();
  const { date, dateTime } = useMeetingFacts(row);
  return (
    <li className="col-span-full border-ink-200 border-t first:border-t-0 sm:grid sm:grid-cols-subgrid">
      <AppLink
        href={meetingHref(row, locale)}
        className="group col-span-full flex flex-wrap items-center gap-x-2 gap-y-1 max-sm:py-3 sm:grid sm:min-h-row sm:grid-cols-subgrid sm:gap-x-4"
      >
        <b
          dir="auto"
          lang={spokenLanguage(row.title)}
          title={row.title}
          className="line-clamp-2 font-medium underline-offset-3 group-hover:underline max-sm:w-full sm:line-clamp-1 sm:break-all"
        >
          {row.title}
        </b>
        <span title={dateTime} className="num text-ink-600 max-sm:order-last max-sm:text-xs sm:text-right">
          {date}
        </span>
        <span>
          <MeetingStatusChip row={row} />
        </span>
      </AppLink>
    </li>
  );
}

/** Points to where the first one begins. */
function NoMeetings() {
  const t = useTranslations("common.projects");
  return (
    <p className="phrase flex items-center gap-2 py-3 text-ink-600">
      <DocumentIcon size={18} className="flex-none text-ink-400" />
      {t(useIsPhone() ? "phone.recentEmpty" : "recentEmpty")}
    </p>
  );
}

function LoadingMeetings() {
  const t = useTranslations("common.projects");
  return (
    <div role="status" className="divide-y divide-ink-200">
      <span className="sr-only">{t("recentLoading")}</span>
      {["first", "second", "third"].map((row) => (
        <div key={row} className="flex h-row items-center gap-4">
          <Skeleton className="h-4 flex-1" />
          <Skeleton className="h-4 w-24" />
          <Skeleton className="h-5 w-16 rounded-pill" />
        </div>
      ))}
    </div>
  );
}
