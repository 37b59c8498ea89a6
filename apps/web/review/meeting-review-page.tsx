import type { MinutesReview } from "@rurove/api-client/resources/minutes";
import { useState } from "react";
import { isPhoneViewport } from "../lib/viewport";
import { useTranslations } from "../messages";
import { NotHereYetDialog } from "../ui/display/not-here-yet";
import { WithoutMinutes } from "./creation/without-minutes";
import { PhoneReviewPage } from "./phone/phone-review-page";
import { ReviewPageLayout } from "./review-page-layout";
import type { ReviewFocus } from "./use-review-page";

interface MeetingReviewPageProps {
  review: MinutesReview;
  sessionId: string;
  focus?: ReviewFocus;
}

const NOWHERE: ReviewFocus = { item: null, segment: null, externalTools: false };

/** Everything about a meeting that is over: its minutes, or the way to them. */
export function MeetingReviewPage({ review: loaded, sessionId, focus = NOWHERE }: MeetingReviewPageProps) {
  const t = useTranslations("common.review");
  const [{ review, of }, setState] = useState({ review: loaded, of: loaded });
  if (of !== loaded) setState({ review: loaded, of: loaded });
  const setReview = (next: MinutesReview) => setState((now) => ({ ...now, review: next }));
  const [isRegenerating, setRegenerating] = useState(false);
  // For as long as the page is open: another layout would stop the sound and lose the place.
  const [Layout] = useState(() => (isPhoneViewport() ? PhoneReviewPage : ReviewPageLayout));
  const { minutes } = review;
  if (!minutes) return <WithoutMinutes review={review} onReview={setReview} />;
  return (
    <>
      <Layout
        key={sessionId}
        review={review}
        minutes={minutes}
        focus={focus}
        onReview={setReview}
        onRegenerate={() => setRegenerating(true)}
      />
      {isRegenerating && (
        <NotHereYetDialog title={t("regenerate.title")} onClose={() => setRegenerating(false)} />
      )}
    </>
  );
}
