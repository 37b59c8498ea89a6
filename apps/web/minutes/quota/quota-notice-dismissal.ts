import type { MemberQuota } from "@rurove/api-client/resources/member";

export type QuotaNoticeKind = "credit_out" | "credit_low" | "stt";

/** A new period has new keys, so its notices show again. */
export const quotaNoticeKey = ({ user_id, period_start }: MemberQuota, kind: QuotaNoticeKind): string =>
  `rurove.quota-notice.${user_id}.${period_start.slice(0, 10)}.${kind}`;

export function isQuotaNoticeDismissed(quota: MemberQuota, kind: QuotaNoticeKind): boolean {
  const key = quotaNoticeKey(quota, kind);
  try {
    return localStorage.getItem(key) === "month" || sessionStorage.getItem(key) === "once";
  } catch {
    return false;
  }
}

export function dismissQuotaNotice(quota: MemberQuota, kind: QuotaNoticeKind, forMonth: boolean): void {
  const key = quotaNoticeKey(quota, kind);
  try {
    if (forMonth) localStorage.setItem(key, "month");
    else sessionStorage.setItem(key, "once");
  } catch {
    // It is gone from this page all the same.
  }
}
