import { getMyQuota, type MemberQuota } from "@rurove/api-client/resources/member";
import { roundDown } from "../lib/format";
import { useAnswer } from "./use-answer";

/** Credits left below this share of the quota count as low. */
export const CREDIT_LOW_RATIO = 0.1;
/** Minutes used from this share of the quota on deserve a warning. */
export const STT_WARN_RATIO = 0.8;

export type UsageTone = "ok" | "warn" | "danger";

/** How full a quota is. */
export function usageMeterLevel(used: unknown, quota: unknown): { percent: number; tone: UsageTone } {
  const [usedAmount, quotaAmount] = [Number(used), Number(quota)];
  if (!(quotaAmount > 0))
    return usedAmount > 0 ? { percent: 100, tone: "danger" } : { percent: 0, tone: "ok" };
  const percent = (usedAmount / quotaAmount) * 100;
  return { percent, tone: percent >= 100 ? "danger" : percent >= 80 ? "warn" : "ok" };
}

/** The share of a quota that is left, in whole percent; what is not used up never reads as nothing. */
export function usagePercent(left: unknown, quota: unknown, state: string): number {
  if (state === "out" || !(Number(quota) > 0)) return 0;
  return Math.min(100, Math.max(1, roundDown((Number(left) * 100) / Number(quota))));
}

export const remainingAmount = (used: unknown, quota: unknown): number =>
  Math.max(0, Number(quota) - Number(used));

/** Null while loading and when the quota cannot be read. */
export const useMyQuota = (): MemberQuota | null => useAnswer(getMyQuota).data ?? null;

export const useHasSeat = (): boolean | null => useMyQuota()?.has_seat ?? null;
