import type { MemberQuota } from "@rurove/api-client/resources/member";
import { creditNoticeLevel, sttUsageWarningPercent } from "../../service/quota-attention";
import { remainingAmount, usagePercent } from "../../service/usage";
import type { QuotaTone } from "./quota-meter";

export interface QuotaLeft {
  left: number;
  tone: QuotaTone;
  percent: number;
}

export function minutesLeft(quota: MemberQuota): QuotaLeft {
  const left = remainingAmount(quota.stt_used, quota.stt_quota);
  const tone = left < 1 ? "out" : sttUsageWarningPercent(quota) !== null ? "low" : "ok";
  return { left, tone, percent: usagePercent(left, quota.stt_quota, tone) };
}

export function creditsLeft(quota: MemberQuota): QuotaLeft {
  const left = quota.credits_left ?? Math.floor(remainingAmount(quota.credit_used, quota.credit_quota));
  const tone = left < 1 ? "out" : creditNoticeLevel(quota) === "credit_low" ? "low" : "ok";
  return { left, tone, percent: usagePercent(left, quota.credit_quota, tone) };
}
