import type { MinutesReview } from "@rurove/api-client/resources/minutes";
import { useEffect, useRef } from "react";
import { formatClockTime, useDisplayTimeZone } from "../../lib/format";
import { useSelected } from "../../lib/store";
import { useIsPhone } from "../../lib/viewport";
import { useTitledReview } from "../../meeting-actions/title/use-titled-review";
import { useTranslations } from "../../messages";
import { estimateOf } from "../../minutes/creation/held-audio-dialog";
import { PostStopMinutesPage } from "../../minutes/creation/post-stop-minutes-page";
import { LiveWords } from "../../recording-parts/live-view/live-words";
import { EditableTranscript } from "../../transcript/edit/editable-transcript";
import { type FloatingNotice, Notice, NoticeAction, NoticesOverDialogs } from "../../ui";
import { useSaveFailureText } from "../errors/use-save-failure-text";
import type { LivePage } from "../live-page";
import { useStopText } from "./use-stop-text";

const SAVING = { saving: "saving-transcript", "saving-audio": "saving-audio" } as const;

interface AfterStopViewProps {
  page: LivePage;
  /** There are minutes: the meeting's own page shows them */
  onMinutes: () => void;
}

/** The meeting is being saved, or has been. Its minutes can be ordered meanwhile, beside what was said. */
export function AfterStopView({ page, onMinutes }: AfterStopViewProps) {
  const { recorder, meeting, edits, words } = page;
  const phase = useSelected(recorder.state, (state) => state.phase);
  const sessionId = useSelected(recorder.state, (state) => state.sessionId);
  const record = useSelected(recorder.state, (state) => state.review);
  const { review, title, rename } = useTitledReview(sessionId, record, edits.newTitle);
  const saveFailure = useSelected(recorder.state, (state) => state.saveFailure);
  const finishingMs = useSelected(recorder.state, (state) => state.finishingMs);
  const t = useTranslations("common.review");
  const takeReview = (next: MinutesReview) => {
    recorder.setReview(next);
    if (next.minutes) onMinutes();
  };
  const isSaving = phase === "saving" || phase === "saving-audio";
  const pane = useRef<HTMLDivElement>(null);
  useEffect(() => {
    // The stop button has gone with the focus.
    if (document.activeElement === document.body) pane.current?.focus({ preventScroll: true });
  }, []);
  return (
    <PostStopMinutesPage
      review={review}
      sessionId={sessionId}
      rename={rename}
      saveStatus={isSaving ? SAVING[phase] : undefined}
      heldAudio={
        phase === "saving" && finishingMs !== null
          ? { remainingMs: finishingMs, finishNow: recorder.finishNow }
          : undefined
      }
      creationBlocked={phase === "failed" && saveFailure?.of !== "audio"}
      pending={{
        title: title ?? meeting.title,
        projectId: meeting.folderId,
        context: meeting.context,
        transcript: words.read().finals,
      }}
      onReview={takeReview}
      transcript={(lock) => (
        <div ref={pane} tabIndex={-1} className="flex h-full min-h-0 flex-col outline-none">
          {!review && (
            <h2 className="flex h-12 flex-none items-center border-ink-200 border-b px-[18px] font-semibold max-sm:hidden">
              {t("transcriptTitle")}
            </h2>
          )}
          <SavingNotices page={page} />
          {review ? (
            <EditableTranscript review={review} lock={lock} onReview={takeReview} />
          ) : (
            <div className="min-h-0 flex-1">
              <LiveWords {...page} narrow />
            </div>
          )}
        </div>
      )}
    />
  );
}

/** Stands over the transcript, so that nothing beside it moves when it goes. */
function SavingNotices({ page: { recorder } }: { page: LivePage }) {
  const t = useTranslations("common.live");
  const phase = useSelected(recorder.state, (state) => state.phase);
  const finishingMs = useSelected(recorder.state, (state) => state.finishingMs);
  const estimate = finishingMs === null ? null : estimateOf(finishingMs);
  const isIncomplete = useSelected(recorder.state, (state) => state.isIncomplete);
  // The saved transcript says it itself.
  const hasReview = useSelected(recorder.state, ({ review }) => review !== null);
  const offlineSince = useSelected(recorder.state, ({ outageSince }) => outageSince);
  const isUnkept = useSelected(recorder.state, (state) => state.isUnkept);
  const zone = useDisplayTimeZone();
  const here = t(useIsPhone() ? "lifecycle.outage.hereOnPhone" : "lifecycle.outage.here");
  const failure = useSaveFailureText(recorder);
  const stopText = useStopText()(useSelected(recorder.state, (state) => state.stopReason));
  const retry = <NoticeAction onClick={() => void recorder.retryStop()}>{t("completionRetry")}</NoticeAction>;
  const hasFailed = phase === "failed" && failure;
  const urgent: FloatingNotice[] = [];
  if (stopText) urgent.push({ kind: "stopped", tone: "warn", text: stopText });
  if (hasFailed) urgent.push({ kind: "failed", tone: "warn", text: failure, actions: retry });
  return (
    <div aria-live="polite" className="flex-none *:rounded-none">
      <NoticesOverDialogs notices={urgent} once />
      {stopText && <Notice>{stopText}</Notice>}
      {isIncomplete && phase !== "saving" && !hasReview && (
        <Notice tone="warn">{t("lifecycle.incomplete")}</Notice>
      )}
      {hasFailed && (
        <Notice tone="warn" actions={retry}>
          {failure}
        </Notice>
      )}
      {phase === "saving" && offlineSince && (
        <Notice tone="warn">
          {isUnkept
            ? t("lifecycle.transcriptSavingBody")
            : t("lifecycle.outage.stopped", { time: formatClockTime(offlineSince, zone), here })}
        </Notice>
      )}
      {phase === "saving" && !offlineSince && estimate && (
        <Notice tone="info">
          {"minutes" in estimate
            ? t("lifecycle.heldAudio.finishingMinutes", estimate)
            : t("lifecycle.heldAudio.finishingSeconds", estimate)}
        </Notice>
      )}
    </div>
  );
}
