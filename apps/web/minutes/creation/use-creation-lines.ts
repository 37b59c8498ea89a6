import type { MemberQuota } from "@rurove/api-client/resources/member";
import type { MinutesReview } from "@rurove/api-client/resources/minutes";
import { MEETING_CONTEXT_MAX_LENGTH } from "@rurove/api-client/resources/sessions";
import { useLocale } from "use-intl";
import { formatNumber } from "../../lib/format";
import { useTranslations } from "../../messages";
import type { useDraftingTexts } from "../wait/use-drafting-texts";
import type { CreationObstacle } from "./creation-obstacle";
import { correctionsOf, correctionsText } from "./transcript-corrections";

/** What the minutes cost, and what is left. The service only knows what those of usual detail cost. */
export function useCreditLine(
  review: MinutesReview | null,
  quota: MemberQuota | null,
  detail: string,
): string | null {
  const t = useTranslations("orgAdmin.memberSeat.quota");
  const locale = useLocale();
  const estimate = review?.generation.credit_estimate ?? null;
  if (estimate === null) return null;
  // The line keeps its height while it loads.
  if (!quota) return "\u00a0";
  const left = quota.credits_left;
  if (left === null) return null;
  const text = detail === "detailed" ? "createEstimateDetailed" : "createEstimate";
  return t(text, { credits: formatNumber(estimate, locale), left: formatNumber(left, locale) });
}

/** What of the corrected transcript goes into the minutes */
export function useCorrectionsLine(review: MinutesReview | null): string | null {
  const t = useTranslations("common.transcriptEdit.summary");
  if (!review?.transcript_edit.enabled) return null;
  const corrections = correctionsOf(review.transcript, review.transcript_state);
  const { edits, cuts, names, speakers } = corrections;
  const key = correctionsText(corrections);
  return key && t(key, { edits, cuts, names, speakers });
}

/** Null where the page says it already, in the place where it can be put right */
export function useObstacleText(
  obstacle: CreationObstacle | null,
  texts: ReturnType<typeof useDraftingTexts>,
): string | null {
  const t = useTranslations("common");
  switch (obstacle) {
    case "creatorOnly":
      return t("review.creatorOnlyDecide");
    case "saveFailed":
      // What can be done about it stands with the transcript.
      return t("live.lifecycle.transcriptFailedTitle");
    case "noTranscript":
      return t("live.noTranscript");
    case "allCut":
      return t("transcriptEdit.summary.allCut");
    case "noSeat":
      return texts.noSeat();
    case "noCredits":
      return texts.noCredits();
    case "context":
      return t("review.postStop.contextTooLong", { max: MEETING_CONTEXT_MAX_LENGTH });
    default:
      return null;
  }
}
