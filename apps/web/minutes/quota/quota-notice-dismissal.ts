import type { MemberQuota } from "@rurove/api-client/resources/member";
import { readChoice, storeChoice, storedSwitch } from "../../lib/stored-choice";
import { readSessionText, storeSessionText } from "../../lib/stored-text";

export type QuotaNoticeKind = "credit_out" | "credit_low" | "stt";

export const monthlyDismissal = storedSwitch("rurove.quota-notice.", false, { on: "month", off: "" });

/** A new period has new names, so its notices show again. */
const nameOf = ({ user_id, period_start }: MemberQuota, kind: QuotaNoticeKind): string =>
  `${user_id}.${period_start.slice(0, 10)}.${kind}`;

export function isQuotaNoticeDismissed(quota: MemberQuota, kind: QuotaNoticeKind): boolean {
  const name = nameOf(quota, kind);
  return readChoice(monthlyDismissal, name) || readSessionText(monthlyDismissal.key + name) === "once";
}

export function dismissQuotaNotice(quota: MemberQuota, kind: QuotaNoticeKind, forMonth: boolean): void {
  const name = nameOf(quota, kind);
  if (forMonth) storeChoice(monthlyDismissal, true, name);
  else storeSessionText(monthlyDismissal.key + name, "once");
}
