import { getMinutesReview, type MinutesReview } from "@rurove/api-client/resources/minutes";
import { useEffect, useEffectEvent, useState } from "react";
import { useReturn } from "../lib/use-return";
import { isPhoneViewport } from "../lib/viewport";
import { useTitledReview } from "../meeting-actions/title/use-titled-review";
import { PostStopMinutesPage, type TranscriptPaneLock } from "../minutes/creation/post-stop-minutes-page";
import { MinutesMissingPage } from "../minutes/wait/minutes-missing-page";
import { changed } from "../service/changed";
import type { LoadedAnswer } from "../service/loaded-answer";
import { waitPageFor } from "../transcribing/wait-page-for";
import { EditableTranscript } from "../transcript/edit/editable-transcript";
import { hasKeptCorrections } from "../transcript/edit/kept-corrections";
import { PhoneReviewPage } from "./phone/phone-review-page";
import { ReviewPageLayout } from "./review-page-layout";
import { ReviewParts } from "./review-parts";
import type { ReviewFocus } from "./use-review";
import { useReviewRecord } from "./use-review-record";

interface MeetingReviewPageProps {
  loaded: LoadedAnswer<MinutesReview>;
  sessionId: string;
  focus?: ReviewFocus;
}

const NOWHERE: ReviewFocus = { item: null, segment: null, externalTools: false };

/** Everything about a meeting that is over: its minutes, or the way to them. */
export function MeetingReviewPage({ loaded, sessionId, focus = NOWHERE }: MeetingReviewPageProps) {
  const [record, setReview] = useReviewRecord(loaded);
  const { review, rename } = useTitledReview(sessionId, record);
  const [isRegenerating, setRegenerating] = useState(false);
  // For as long as the page is open: another layout would stop the sound and lose the place.
  const [Layout] = useState(() => (isPhoneViewport() ? PhoneReviewPage : ReviewPageLayout));
  // Colleagues correct, approve and make minutes meanwhile.
  useReturn(() => changed(getMinutesReview, sessionId));
  const { minutes, session } = review;
  const isLatest = minutes?.version === review.versions[0]?.version;
  // Back to where a correction was interrupted: from the minutes nobody would see that it is still there.
  const resume = useEffectEvent(async () => {
    const { enabled, blocked } = review.transcript_edit;
    if (minutes && isLatest && enabled && !blocked && (await hasKeptCorrections(sessionId)))
      setRegenerating(true);
  });
  useEffect(() => void resume(), []);
  const WaitPage = waitPageFor(review);
  const page = { review, rename, onReview: setReview };
  if (WaitPage) return <WaitPage {...page} sessionId={sessionId} />;
  const transcript = (lock: TranscriptPaneLock) => (
    <EditableTranscript review={review} lock={lock} regenerate={minutes !== null} onReview={setReview} />
  );
  const isDrafting = isLatest && review.generation.state === "running";
  if (!minutes && session.status === "recording") return <MinutesMissingPage review={review} />;
  if (!minutes || isDrafting || isRegenerating) {
    return (
      <PostStopMinutesPage
        {...page}
        sessionId={sessionId}
        onReview={(next) => {
          setReview(next);
          if (next.minutes?.version !== minutes?.version) setRegenerating(false);
        }}
        regenerate={minutes ? { onCancel: () => setRegenerating(false) } : undefined}
        transcript={transcript}
      />
    );
  }
  return (
    <ReviewParts
      {...page}
      key={sessionId}
      minutes={minutes}
      focus={focus}
      onRegenerate={() => setRegenerating(true)}
    >
      <Layout />
    </ReviewParts>
  );
}
