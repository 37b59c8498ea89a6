import type { MemberQuota } from "@rurove/api-client/resources/member";
import { useLocale } from "use-intl";
import { formatLongDate } from "../../lib/format";
import { useTranslations } from "../../messages";
import type { Refusal } from "../../service/refusal";
import { TEMPLATE_GONE } from "./draft-minutes";
import { isNotConfigured } from "./is-not-configured";

/** These are settled: asking again would bring the same answer. */
const FINAL = {
  minutes_changed: "changed",
  minutes_approved: "approved",
  generation_limit_reached: "limitReached",
} as const;

const isFinal = (key: string | null): key is keyof typeof FINAL => key !== null && key in FINAL;

/** Why minutes could not be made, in the member's words. */
export function useDraftingTexts(quota: MemberQuota | null, regenerating = false) {
  const t = useTranslations("common");
  const seat = useTranslations("orgAdmin.memberSeat");
  const locale = useLocale();

  const noCredits = () => {
    if (!quota?.period_end) return t("review.translate.lock.creditsTitle");
    const date = formatLongDate(quota.period_end, locale, quota.timezone);
    return seat(regenerating ? "quota.regenerateNoCredits" : "quota.noCredits", { date });
  };
  return {
    noSeat: () => seat("missing.regenerate"),
    noCredits,

    /** The request was refused, or got lost on its way. */
    refusal(refusal: Refusal | "lost"): { text: string; isFinal: boolean } {
      const failed = t(regenerating ? "review.regenerate.failed" : "live.generationFailed");
      if (refusal === "lost") return { text: failed, isFinal: false };
      const { kind, key, code } = refusal;
      if (isFinal(key)) return { text: t(`review.regenerate.${FINAL[key]}`), isFinal: true };
      if (key === TEMPLATE_GONE) return { text: t("review.postStop.templateGone"), isFinal: false };
      if (kind === "notFound") return { text: t("pageStatus.notFoundBody"), isFinal: true };
      if (key === "minutes.no_transcript") return { text: t("live.noTranscript"), isFinal: false };
      if (kind === "incident") return { text: t("incident.blocked"), isFinal: false };
      if (kind === "seatRequired") return { text: seat("missing.regenerate"), isFinal: false };
      if (kind === "creditsUsedUp") return { text: noCredits(), isFinal: false };
      return { text: `${failed} (${code})`, isFinal: false };
    },

    /** The drafting itself failed. */
    failure(reason: string | null, hasTranscript: boolean): { text: string; canRetry: boolean } {
      if (!hasTranscript) return { text: t("live.noTranscript"), canRetry: false };
      if (isNotConfigured(reason)) return { text: t("live.generationNotConfigured"), canRetry: false };
      return { text: t(regenerating ? "review.regenerate.failed" : "live.generationFailed"), canRetry: true };
    },
  };
}
