import { addDays, DAY_MS } from "../../lib/time-zone";

export const EXPIRY_CHOICES: readonly number[] = [1, 7, 14, 30];
export const MAX_EXPIRY_DAYS = 30;

/** How many days a link lasts that ends on a date. Both are calendar dates, so no zone can shift them. */
export function expiryDays(today: string, date: string): number {
  const days = Math.round((Date.parse(`${date}T00:00:00Z`) - Date.parse(`${today}T00:00:00Z`)) / DAY_MS);
  return Math.min(Math.max(days, 1), MAX_EXPIRY_DAYS);
}

/** The dates that can be chosen. */
export const expiryRange = (today: string) => ({
  min: addDays(today, 1),
  max: addDays(today, MAX_EXPIRY_DAYS),
});
