import type { MemberQuota } from "@rurove/api-client/resources/member";
import type { MinutesReview } from "@rurove/api-client/resources/minutes";
import { isContextTooLong } from "../background/context-length";
import { correctionsOf } from "./transcript-corrections";

interface CreationFacts {
  review: MinutesReview | null;
  /** Sentences on the page, while the service has none yet */
  pendingCount: number;
  /** The transcript could not be saved. */
  isBlocked: boolean;
  isSavingTranscript: boolean;
  hasHeldAudio: boolean;
  quota: MemberQuota | null;
  hasTemplates: boolean;
  context: string;
}

export type CreationObstacle =
  | "creatorOnly"
  | "saveFailed"
  | "noTranscript"
  | "allCut"
  | "noSeat"
  | "noCredits"
  | "templates"
  | "context"
  | "saving";

/** The first reason why no minutes can be made now. One credit is enough, whatever they are expected to cost. */
export function creationObstacle(facts: CreationFacts): CreationObstacle | null {
  const { review, quota, isSavingTranscript } = facts;
  const count = review?.transcript.length ?? facts.pendingCount;
  if (review && !review.session.can_decide) return "creatorOnly";
  if (facts.isBlocked) return "saveFailed";
  if (!isSavingTranscript && count === 0) return "noTranscript";
  if (review && correctionsOf(review.transcript, review.transcript_state).isAllCut) return "allCut";
  if (quota && !quota.has_seat) return "noSeat";
  if (quota && quota.credits_left !== null && quota.credits_left < 1) return "noCredits";
  if (!facts.hasTemplates) return "templates";
  if (isContextTooLong(facts.context)) return "context";
  return isSavingTranscript && !facts.hasHeldAudio ? "saving" : null;
}
