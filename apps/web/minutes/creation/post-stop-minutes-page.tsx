import { getMinutesReview, type MinutesReview } from "@rurove/api-client/resources/minutes";
import type { EndSessionRequest } from "@rurove/api-client/resources/sessions";
import { type ReactNode, useEffect, useEffectEvent, useState } from "react";
import type { Rename } from "../../meeting-actions/title/use-rename";
import { useTranslations } from "../../messages";
import { askConsent } from "../../navigation/leaving/ask-consent";
import { changed } from "../../service/changed";
import { useMyQuota } from "../../service/usage";
import { Button } from "../../ui";
import { MinutesPageFrame } from "../minutes-page-frame";
import { DraftingSheet } from "../wait/drafting-sheet";
import { useDrafting } from "../wait/use-drafting";
import { useDraftingTexts } from "../wait/use-drafting-texts";
import { creationObstacle } from "./creation-obstacle";
import { HeldAudioDialog } from "./held-audio-dialog";
import { MinutesSetupView } from "./minutes-setup-view";
import { RegenerateDialog } from "./regenerate-dialog";
import { useCorrectionsLine, useCreditLine, useObstacleText } from "./use-creation-lines";
import { type PendingMeeting, useMinutesSetup } from "./use-minutes-setup";

/** Why the transcript can't be corrected now, from this page's side */
export type TranscriptPaneLock = "queued" | "generating" | "saving" | null;

interface PostStopMinutesPageProps {
  /** Null while the meeting is being saved */
  review: MinutesReview | null;
  sessionId: string;
  rename: Rename;
  saveStatus?: "saving-transcript" | "saving-audio";
  /** Sound from a time without connection that is still being recognised */
  heldAudio?: { remainingMs: number; finishNow: () => void };
  /** The transcript could not be saved. */
  creationBlocked?: boolean;
  pending?: PendingMeeting;
  /** Gets the record with the minutes. */
  onReview: (review: MinutesReview) => void;
  /** There are minutes already: they are made anew. */
  regenerate?: { onCancel: () => void };
  /** Draws what was said, for the sheet beside. */
  transcript: (lock: TranscriptPaneLock) => ReactNode;
}

/** From the end of a meeting to its minutes: choose how they are made, or simply wait. */
export function PostStopMinutesPage(props: PostStopMinutesPageProps) {
  const { review, sessionId, rename, onReview, regenerate, transcript } = props;
  const { saveStatus, heldAudio, creationBlocked = false, pending } = props;
  const t = useTranslations("common.review");
  const title = review?.session.title ?? pending?.title ?? "";

  const setup = useMinutesSetup({ sessionId, review, pending, regenerating: regenerate !== undefined });
  const drafting = useDrafting({
    sessionId,
    review,
    title,
    onReview,
    // What was typed is in them, unless somebody else was faster.
    onDrafted({ session }) {
      if (setup.context.trim() === (session.context ?? "").trim()) setup.forgetTyped();
    },
  });
  const { state } = drafting;
  const [ordered, setOrdered] = useState<EndSessionRequest | null>(null);
  const goBack = async () => {
    if (setup.hasNewContext && state.phase === "idle") {
      if (!(await askConsent("unsaved"))) return;
      setup.forgetTyped();
    }
    regenerate?.onCancel();
    // Nothing came of the new ones, perhaps because somebody else has changed the minutes: theirs count now.
    if (ordered || state.phase !== "idle") changed(getMinutesReview, sessionId);
  };
  const quota = useMyQuota();
  const texts = useDraftingTexts(quota, regenerate !== undefined);
  const [question, setQuestion] = useState<"regenerate" | { heldMs: number } | null>(null);
  const [isQueued, setQueued] = useState(false);
  const isSavingTranscript = saveStatus === "saving-transcript";

  const draft = (request: EndSessionRequest) => {
    setQuestion(null);
    setOrdered(request);
    void drafting.draft(request);
  };
  const draftQueued = useEffectEvent(() => {
    setQueued(false);
    draft(setup.request());
  });
  // What could not be saved makes no minutes until it is.
  const isReady = !isSavingTranscript && !creationBlocked;
  useEffect(() => {
    if (isQueued && isReady) draftQueued();
  }, [isQueued, isReady]);

  const obstacle = creationObstacle({
    review,
    pendingCount: pending?.transcript.length ?? 0,
    isBlocked: creationBlocked,
    isSavingTranscript,
    hasHeldAudio: heldAudio !== undefined,
    quota,
    hasTemplates: setup.templates.isLoaded,
    context: setup.context,
  });
  const creditLine = useCreditLine(review, quota, setup.detail);
  const corrections = useCorrectionsLine(review);
  const obstacleText = useObstacleText(obstacle, texts);
  const status = () => {
    if (isQueued) return t("postStop.heldAudio.queued");
    // With held audio the minutes can be ordered now.
    if (isSavingTranscript) return heldAudio ? null : t("postStop.savingTranscript");
    return saveStatus === "saving-audio" ? t("postStop.savingAudio") : null;
  };
  const lines = [obstacleText ?? corrections, status()].filter((line) => line !== null);

  const refusal = state.phase === "idle" && state.refusal ? texts.refusal(state.refusal) : null;
  const lock: TranscriptPaneLock =
    (isQueued && "queued") ||
    (state.phase === "waiting" && "generating") ||
    (isSavingTranscript && "saving") ||
    null;

  const submit = () => {
    if (regenerate) setQuestion("regenerate");
    else if (heldAudio) setQuestion({ heldMs: heldAudio.remainingMs });
    else draft(setup.request());
  };
  const queue = () => {
    setQuestion(null);
    setQueued(true);
  };
  const buttons = isQueued ? (
    <Button type="button" size="lg" onClick={() => setQueued(false)}>
      {t("postStop.heldAudio.cancel")}
    </Button>
  ) : (
    <>
      {regenerate && (
        <Button type="button" size="lg" onClick={() => void goBack()}>
          {t(refusal ? "regenerate.backToDraft" : "regenerate.cancel")}
        </Button>
      )}
      <Button
        type="button"
        variant="primary"
        size="lg"
        className="min-w-42 font-semibold"
        disabled={obstacle !== null || refusal?.isFinal}
        title={obstacleText ?? undefined}
        onClick={submit}
      >
        {t(regenerate ? "regenerate.submit" : "postStop.create")}
      </Button>
    </>
  );
  return (
    <MinutesPageFrame
      sessionId={sessionId}
      title={title}
      rename={review?.session.can_decide !== false && rename}
      transcript={transcript(lock)}
    >
      {state.phase === "idle" ? (
        <MinutesSetupView
          setup={setup}
          review={review}
          regenerating={regenerate !== undefined}
          isSaving={saveStatus !== undefined}
          problem={refusal?.text ?? null}
          locked={isQueued}
          lines={lines}
          cost={obstacle === "noCredits" ? null : creditLine}
          buttons={buttons}
        />
      ) : (
        <DraftingSheet
          drafting={drafting}
          review={review}
          texts={texts}
          isOrderedHere={ordered !== null}
          // What was ordered elsewhere is tried again with the settings of then.
          onRetry={() => draft(ordered ?? {})}
          onBack={regenerate && (() => void goBack())}
        />
      )}
      {/* Open until it is answered, whatever becomes of the sound meanwhile */}
      {question !== null && question !== "regenerate" && (
        <HeldAudioDialog
          remainingMs={heldAudio?.remainingMs ?? question.heldMs}
          onWait={queue}
          onCreateNow={() => {
            heldAudio?.finishNow();
            queue();
          }}
          onClose={() => setQuestion(null)}
        />
      )}
      {question === "regenerate" && review && (
        <RegenerateDialog
          review={review}
          creditLine={creditLine}
          onConfirm={() => draft({ ...setup.request(), expected_version: review.minutes?.version })}
          onClose={() => setQuestion(null)}
        />
      )}
    </MinutesPageFrame>
  );
}
