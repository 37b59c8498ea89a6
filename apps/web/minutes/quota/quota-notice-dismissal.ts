import type { MemberQuota } from "@rurove/api-client/resources/member";
import { readSessionText, readStoredText, storeSessionText, storeText } from "../../lib/stored-text";

export type QuotaNoticeKind = "credit_out" | "credit_low" | "stt";

/** A new period has new keys, so its notices show again. */
export const quotaNoticeKey = ({ user_id, period_start }: MemberQuota, kind: QuotaNoticeKind): string =>
  `rurove.quota-notice.${user_id}.${period_start.slice(0, 10)}.${kind}`;

export function isQuotaNoticeDismissed(quota: MemberQuota, kind: QuotaNoticeKind): boolean {
  const key = quotaNoticeKey(quota, kind);
  return readStoredText(key) === "month" || readSessionText(key) === "once";
}

export function dismissQuotaNotice(quota: MemberQuota, kind: QuotaNoticeKind, forMonth: boolean): void {
  const key = quotaNoticeKey(quota, kind);
  if (forMonth) storeText(key, "month");
  else storeSessionText(key, "once");
}
