import { useLocale } from "use-intl";
import { formatLongDate } from "../../lib/format";
import { useTranslations } from "../../messages";
import { useMyQuota } from "../../service/usage";
import { useReview } from "../use-review";

/** For the provider: whoever asked for himself would ask the service once more. */
export function useRegenerationLock(): string | null {
  const { session, generation } = useReview().review;
  const t = useTranslations("common.review");
  const seat = useTranslations("orgAdmin.memberSeat");
  const locale = useLocale();
  const quota = useMyQuota();
  if (!session.can_decide) return t("creatorOnlyDecide");
  if (quota?.has_seat === false) return seat("missing.regenerate");
  if (quota && quota.credits_left !== null && quota.credits_left < 1) {
    const date = quota.period_end ? formatLongDate(quota.period_end, locale, quota.timezone) : "–";
    return seat("quota.regenerateNoCredits", { date });
  }
  return generation.remaining <= 0 ? t("regenerate.exhausted", { limit: generation.limit }) : null;
}
