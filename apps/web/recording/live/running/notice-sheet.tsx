import { useSelectedData } from "../../../lib/store";
import { Notice } from "../../../ui";
import { ToastStack } from "../../controls/toast-stack";
import type { LivePage } from "../live-page";
import { liveNotices } from "./live-notices";
import { useNoticeTexts } from "./use-notice-texts";
import { useOffline } from "./use-offline";

interface NoticeSheetProps {
  page: LivePage;
  /** Something lies over the page; short messages are shown above that */
  isCovered: boolean;
}

/** What the recording has to say, each matter in its line, over the older words: the newest ones stay put. */
export function NoticeSheet({ page, isCovered }: NoticeSheetProps) {
  const { recorder, toasts, languages } = page;
  const isOffline = useOffline();
  const notices = useSelectedData(recorder.state, (state) =>
    liveNotices(state, recorder.limits, isOffline, Date.now()),
  );
  const textOf = useNoticeTexts(recorder);
  const messages = isCovered ? [] : toasts.toasts;
  const isEmpty = notices.length === 0 && messages.length === 0;
  return (
    <div
      data-empty={isEmpty || undefined}
      className="pointer-events-none z-2 col-start-1 row-start-1 mx-auto grid w-full max-w-4xl content-start justify-items-center gap-2 self-start from-[calc(100%-28px)] from-canvas to-transparent px-22 pt-2 pb-7 not-data-empty:bg-linear-to-b *:pointer-events-auto max-md:px-4 max-sm:px-2.5"
    >
      {/* Always there: what appears in it is read out. */}
      <ul
        aria-live="polite"
        className="w-full overflow-hidden rounded-float bg-surface shadow-pop *:not-first:border-surface *:not-first:border-t empty:shadow-none"
      >
        {notices.map((notice) => {
          const { tone, text, actions } = textOf(notice);
          return (
            <li key={notice.kind} data-live-notice={notice.kind} className="*:rounded-none">
              <Notice tone={tone} layout="row" actions={actions}>
                {text}
              </Notice>
            </li>
          );
        })}
      </ul>
      <ToastStack inline toasts={messages} onDismiss={toasts.dismiss} dismissLabel={languages.t("dismiss")} />
    </div>
  );
}
