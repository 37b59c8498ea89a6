import { useSelectedData } from "../../lib/store";
import { LiveNoticeSheet } from "../../recording-parts/live-view/live-notice-sheet";
import { useDesktopAuth } from "../../service/desktop-auth-provider";
import type { LivePage } from "../live-page";
import { isUrgent, liveNotices } from "./live-notices";
import { useNoticeTexts } from "./use-notice-texts";
import { useOffline } from "./use-offline";

/** What the recording has to say. */
export function NoticeSheet({ page: { recorder, toasts } }: { page: LivePage }) {
  const isOffline = useOffline();
  const { hasExpired } = useDesktopAuth();
  const notices = useSelectedData(recorder.state, (state) =>
    liveNotices(state, recorder.limits, isOffline || hasExpired, performance.now()),
  );
  const textOf = useNoticeTexts(recorder);
  return (
    <LiveNoticeSheet
      notices={notices.map((notice) => ({
        kind: notice.kind,
        isUrgent: isUrgent(notice),
        ...textOf(notice),
      }))}
      toasts={toasts.toasts}
      onDismiss={toasts.dismiss}
    />
  );
}
