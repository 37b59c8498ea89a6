import { useCallback, useMemo, useState } from "react";
import { usePublishFolderScope } from "../lib/folder-scope";
import { useIsPhone } from "../lib/viewport";
import { useTranslations } from "../messages";
import { useMyQuota } from "../service/usage";
import { ErrorNoticeWithRetry } from "../ui";
import type { MeetingChange } from "./actions/meeting-change";
import { MeetingDialog, type MeetingDialogRequest } from "./actions/meeting-dialog";
import { useMeetingFilters } from "./filters/use-meeting-filters";
import { MeetingsHero } from "./head/meetings-hero";
import { PhoneHead } from "./head/phone-head";
import { useBotPolicy } from "./head/use-bot-policy";
import { useMeetingList } from "./list/use-meeting-list";
import { LoadingMeetings } from "./loading-meetings";
import { MeetingsArea } from "./meetings-area";
import { type MeetingsHome, MeetingsHomeContext } from "./meetings-home-context";
import { RefreshFailedNotice } from "./refresh-failed-notice";
import { useMeetingsView } from "./use-meetings-view";
import { useSuccess } from "./use-success";

/** The first page of the day: all meetings, how they stand, and the ways into a new one. */
export function MeetingsHomePage() {
  const t = useTranslations("common.sessions");
  const isPhone = useIsPhone();
  const quota = useMyQuota();
  const botPolicy = useBotPolicy();
  const { list, folders, loadFailed, refreshFailed, load, refresh } = useMeetingList();
  const filtering = useMeetingFilters();
  const [view, setView] = useMeetingsView();
  const { showSuccess, toast, isToastShown } = useSuccess();
  const [dialog, setDialog] = useState<MeetingDialogRequest | null>(null);

  const { tab, project } = filtering.filters;
  const folderId = project === "all" ? null : project;
  usePublishFolderScope(folderId);

  const onChanged = useCallback(
    (change: MeetingChange) => {
      showSuccess(t(successOf(change)));
      void refresh(change);
    },
    [t, showSuccess, refresh],
  );
  const liveBots = botPolicy?.live_enabled === true;
  const home = useMemo<MeetingsHome>(
    () => ({
      folders,
      liveBots,
      onChanged,
      onBulkFinished: (changes) => refresh(...changes),
      showSuccess,
      openDialog: setDialog,
    }),
    [folders, liveBots, onChanged, refresh, showSuccess],
  );
  // An empty list says how the first meeting gets here, and the trash has no days.
  const isCalendar = view === "calendar" && tab !== "trash" && list?.sessions.length !== 0;

  return (
    <MeetingsHomeContext value={home}>
      {isPhone ? (
        <PhoneHead quota={quota} />
      ) : (
        <MeetingsHero quota={quota} botPolicy={botPolicy} folderId={folderId} compact={isCalendar} />
      )}
      {toast}
      {refreshFailed && <RefreshFailedNotice isBelowToast={isToastShown} />}
      {loadFailed && (
        <div className="p-4 sm:px-0">
          <ErrorNoticeWithRetry message={t("loadError")} retryLabel={t("importReload")} onRetry={load} />
        </div>
      )}
      {!list && !loadFailed && <LoadingMeetings />}
      {list && <MeetingsArea list={list} filtering={filtering} isCalendar={isCalendar} onView={setView} />}
      {dialog && <MeetingDialog {...dialog} onClose={() => setDialog(null)} />}
    </MeetingsHomeContext>
  );
}

function successOf(change: MeetingChange) {
  if (change.action !== "favorite") return `${change.action}Success` as const;
  return change.favorite ? "favorited" : "unfavorited";
}
