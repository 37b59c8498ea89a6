import { getBotPolicy } from "@rurove/api-client/resources/meeting-bots";
import { useState } from "react";
import { usePublishFolderScope } from "../folder-choice/folder-scope";
import { useIsPhone, useIsWidest } from "../lib/viewport";
import { MeetingActionsProvider } from "../meeting-actions/meeting-actions-provider";
import { useTranslations } from "../messages";
import { useMyQuota } from "../service/usage";
import { useAnswer } from "../service/use-answer";
import { ErrorNoticeWithRetry, ListPage, useSuccess } from "../ui";
import { useMeetingFilters } from "./filters/use-meeting-filters";
import { LostRecordingNotice } from "./head/lost-recording-notice";
import { MeetingsHero } from "./head/meetings-hero";
import { PhoneHead } from "./head/phone-head";
import { useIsHeadSettled } from "./head/use-is-head-settled";
import { useLostRecording } from "./list/use-lost-recording";
import { useMeetingList } from "./list/use-meeting-list";
import { LoadingMeetings } from "./loading-meetings";
import { MeetingsArea } from "./meetings-area";
import { useMeetingsView } from "./use-meetings-view";

/** The first page of the day: all meetings, how they stand, and the ways into a new one. */
export function MeetingsHomePage() {
  const t = useTranslations("common.sessions");
  const isPhone = useIsPhone();
  const areToolsBeside = useIsWidest();
  const quota = useMyQuota();
  const { data, isError } = useAnswer(getBotPolicy);
  const botPolicy = isError ? null : data;
  const { list, folders, loadFailed, refreshFailed, load, refresh } = useMeetingList();
  const lost = useLostRecording(list);
  const filtering = useMeetingFilters();
  const [view, setView] = useMeetingsView();
  const { showSuccess, toast } = useSuccess();

  const { tab, project } = filtering.filters;
  const folderId = project === "all" ? null : project;
  usePublishFolderScope(folderId);
  // An empty list says how the first meeting gets here, and the trash has no days.
  const isCalendar = view === "calendar" && tab !== "trash" && list?.sessions.length !== 0;
  // The head keeps the form in which the page has opened: it would push the switch away from whoever changes the view.
  const [opensCompact] = useState(isCalendar);
  const isCompact = opensCompact && !areToolsBeside;
  const isHeadSettled = useIsHeadSettled(isCompact);

  return (
    <MeetingActionsProvider
      folders={folders}
      liveBots={botPolicy?.live_enabled === true}
      refresh={refresh}
      showSuccess={showSuccess}
    >
      <ListPage
        notices={lost && <LostRecordingNotice row={lost} />}
        tools={
          isPhone ? (
            <PhoneHead quota={quota} />
          ) : (
            <MeetingsHero {...{ quota, botPolicy, folderId }} compact={isCompact} quiet={lost !== null} />
          )
        }
      >
        {toast}
        {loadFailed && (
          <div className="p-4 sm:px-0 3xl:pt-0">
            <ErrorNoticeWithRetry message={t("loadError")} retryLabel={t("importReload")} onRetry={load} />
          </div>
        )}
        {!(list && isHeadSettled) && !loadFailed && <LoadingMeetings />}
        {list && isHeadSettled && (
          <MeetingsArea
            list={list}
            refreshFailed={refreshFailed}
            filtering={filtering}
            isCalendar={isCalendar}
            onView={setView}
          />
        )}
      </ListPage>
    </MeetingActionsProvider>
  );
}
