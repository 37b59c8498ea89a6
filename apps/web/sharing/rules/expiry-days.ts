import { addDays, daysUntil } from "../../lib/time-zone";

export const EXPIRY_CHOICES: readonly number[] = [1, 7, 14, 30];
export const MAX_EXPIRY_DAYS = 30;

/** How many days a link lasts that ends on a date. */
export const expiryDays = (today: string, date: string): number =>
  Math.min(Math.max(daysUntil(date, today), 1), MAX_EXPIRY_DAYS);

/** The dates that can be chosen. */
export const expiryRange = (today: string) => ({
  min: addDays(today, 1),
  max: addDays(today, MAX_EXPIRY_DAYS),
});
