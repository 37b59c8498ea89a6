import type { MinutesReview } from "@rurove/api-client/resources/minutes";
import type { ComponentType } from "react";
import { MeetingBotReviewWait } from "./meeting-bot-review-wait";
import { TranscriptionWaitPage } from "./transcription-wait-page";
import type { WaitPageProps } from "./wait-page-frame";

/** The page of a meeting whose transcript is still to come, or will never come; null for all others. */
export function waitPageFor(review: MinutesReview): ComponentType<WaitPageProps> | null {
  const { source, status } = review.session;
  const isFromBot = source === "meeting_bot";
  const WaitPage = isFromBot ? MeetingBotReviewWait : TranscriptionWaitPage;
  if (status === "transcribing") return WaitPage;
  if (status === "recording") return isFromBot ? WaitPage : null;
  if (status !== "failed") return null;
  const isUnheard = review.transcript.length === 0;
  // What a bot has heard before it failed can still be put together; a draft that failed is another matter.
  if (isFromBot) return isUnheard || review.generation.state === "idle" ? WaitPage : null;
  return isUnheard && source === "upload_audio" ? WaitPage : null;
}
