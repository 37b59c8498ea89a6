import type { MemberQuota } from "@rurove/api-client/resources/member";
import { roundDown } from "../lib/format";
import { CREDIT_LOW_RATIO, remainingAmount, STT_WARN_RATIO } from "./usage";

/** Without a seat there is nothing to use up. */
type Quota = MemberQuota | null | undefined;

export function creditNoticeLevel(quota: Quota): "credit_out" | "credit_low" | null {
  if (!quota?.has_seat || quota.credits_left == null) return null;
  if (quota.credits_left < 1) return "credit_out";
  const allowed = Number(quota.credit_quota);
  return allowed > 0 && quota.credits_left / allowed < CREDIT_LOW_RATIO ? "credit_low" : null;
}

/** How much of the transcription time is used, in whole percent, from where a warning is due. */
export function sttUsageWarningPercent(quota: Quota): number | null {
  if (!quota?.has_seat) return null;
  const allowed = Number(quota.stt_quota);
  const percent = roundDown((Number(quota.stt_used) * 100) / allowed);
  return allowed > 0 && percent >= STT_WARN_RATIO * 100 ? percent : null;
}

/** For how many meetings of half an hour the credits still make minutes; null when that can't be told. */
export function meetingsLeft(credits: number, { meeting_credit_estimate }: MemberQuota): number | null {
  const estimate = meeting_credit_estimate ?? 0;
  return estimate > 0 ? roundDown(credits / estimate) : null;
}

/** Whether the member should look at what is left. */
export const hasQuotaAttention = (quota: Quota): boolean =>
  quota?.has_seat === true &&
  (remainingAmount(quota.stt_used, quota.stt_quota) === 0 ||
    remainingAmount(quota.credit_used, quota.credit_quota) < 1 ||
    creditNoticeLevel(quota) !== null ||
    sttUsageWarningPercent(quota) !== null);
