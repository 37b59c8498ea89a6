import { clsx } from "clsx";
import { useSelectedData } from "../../lib/store";
import { Notice } from "../../ui";
import type { LivePage } from "../live-page";
import { liveNotices } from "./live-notices";
import { useNoticeTexts } from "./use-notice-texts";

interface NoticeBannersProps extends Pick<LivePage, "recorder"> {
  /** For a place that asks before it stops */
  onStop?: () => void;
  className?: string;
}

/** What the recording has to say where its page can't be seen. A pause is nothing new to whoever paused. */
export function NoticeBanners({ recorder, onStop, className }: NoticeBannersProps) {
  const notices = useSelectedData(recorder.state, (state) =>
    liveNotices(state, recorder.limits, false, performance.now()).filter(({ kind }) => kind !== "paused"),
  );
  const textOf = useNoticeTexts(recorder, onStop);
  return (
    <div aria-live="polite" className={clsx("empty:hidden", className)}>
      {notices.map((notice) => {
        const { tone, text, actions } = textOf(notice);
        return (
          <Notice key={notice.kind} tone={tone} layout="row" actions={actions}>
            {text}
          </Notice>
        );
      })}
    </div>
  );
}
