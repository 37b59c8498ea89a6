import { getMyQuota, type MemberQuota } from "@rurove/api-client/resources/member";
import { useLocale } from "use-intl";
import { formatFloor, formatNumber } from "../../lib/format";
import { useTranslations } from "../../messages";
import { remainingAmount } from "../../service/usage";
import { useAnswer } from "../../service/use-answer";

/** What is left to the member this month, in one line. */
export function QuotaLine() {
  const { data: quota, isPending } = useAnswer(getMyQuota);
  // The line keeps its height while it loads.
  if (isPending) return "\u00a0";
  return quota?.has_seat && <WhatIsLeft quota={quota} />;
}

export function WhatIsLeft({ quota }: { quota: MemberQuota }) {
  const t = useTranslations("orgAdmin.memberSeat.quota");
  const locale = useLocale();
  return t("line", {
    minutes: formatFloor(remainingAmount(quota.stt_used, quota.stt_quota), locale),
    credits: formatNumber(remainingAmount(quota.credit_used, quota.credit_quota), locale),
  });
}
