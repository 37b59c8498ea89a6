import { getMinutesReview, type MinutesReview } from "@rurove/api-client/resources/minutes";
import type { ReactNode } from "react";
import { useTranslations } from "../../messages";
import { changed } from "../../service/changed";
import { Button } from "../../ui";
import { MinutesPageFrame } from "../minutes-page-frame";
import { MinutesWaitView } from "./minutes-wait-view";
import { useDrafting } from "./use-drafting";
import { useDraftingTexts } from "./use-drafting-texts";

interface MinutesGeneratingPageProps {
  review: MinutesReview;
  sessionId: string;
  onReview: (review: MinutesReview) => void;
  /** Draws what was said, for the sheet beside. */
  transcript: ReactNode;
}

/** A meeting that was found while its minutes are being drafted. Nothing can be started from here. */
export function MinutesGeneratingPage({
  review,
  sessionId,
  onReview,
  transcript,
}: MinutesGeneratingPageProps) {
  const t = useTranslations("common.review");
  const { title } = review.session;
  const { state, follow } = useDrafting({ sessionId, review, title, onReview });
  const texts = useDraftingTexts(null, review.minutes !== null);
  /** Once the run is over, the meeting has another page: one to try again, or the minutes that there were before. */
  const leave = () => changed(getMinutesReview, sessionId);
  const refresh = (
    <Button type="button" onClick={() => void (state.phase === "waiting" ? follow() : leave())}>
      {t("refreshStatus")}
    </Button>
  );
  const failure = () => {
    if (state.phase === "failed") return texts.failure(state.reason, review.transcript.length > 0).text;
    return state.phase === "idle" && state.refusal ? texts.refusal(state.refusal).text : undefined;
  };
  return (
    <MinutesPageFrame sessionId={sessionId} title={title} transcript={transcript}>
      <MinutesWaitView
        startedAt={state.phase === "waiting" ? state.startedAt : 0}
        items={state.phase === "waiting" ? state.items : null}
        failure={failure()}
        extraAction={refresh}
      />
    </MinutesPageFrame>
  );
}
