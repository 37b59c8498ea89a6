import { getMyQuota, type MemberQuota } from "@rurove/api-client/resources/member";
import { roundDown } from "../lib/format";
import { DEFAULT_TIME_ZONE } from "../lib/time-zone";
import { useReturnOrNewDay } from "../lib/use-return-or-new-day";
import { useAnswer } from "./use-answer";

/** Credits left below this share of the quota count as low. */
export const CREDIT_LOW_RATIO = 0.1;
/** Minutes used from this share of the quota on deserve a warning. */
export const STT_WARN_RATIO = 0.8;

export type UsageTone = "ok" | "warn" | "danger";

/** Whether a quota deserves a warning. */
export function usageTone(used: unknown, quota: unknown): UsageTone {
  const [usedAmount, quotaAmount] = [Number(used), Number(quota)];
  if (usedAmount > 0 && usedAmount >= quotaAmount) return "danger";
  return usedAmount > 0 && usedAmount >= quotaAmount * STT_WARN_RATIO ? "warn" : "ok";
}

/** The share of a quota that is left, in whole percent; what is not used up never reads as nothing. */
export function usagePercent(left: unknown, quota: unknown, state: string): number {
  if (state === "out" || !(Number(quota) > 0)) return 0;
  return Math.min(100, Math.max(1, roundDown((Number(left) * 100) / Number(quota))));
}

export const remainingAmount = (used: unknown, quota: unknown): number =>
  Math.max(0, Number(quota) - Number(used));

/**
 * Null while loading and when the quota cannot be read. Whoever was out of minutes, credits or a seat goes on as soon as
 * the organisation has given some, or a new month has begun.
 */
export function useMyQuota(): MemberQuota | null {
  const { data, refetch } = useAnswer(getMyQuota);
  useReturnOrNewDay(data?.timezone ?? DEFAULT_TIME_ZONE, () => void refetch({ cancelRefetch: false }));
  return data ?? null;
}

export const useHasSeat = (): boolean | null => useMyQuota()?.has_seat ?? null;
