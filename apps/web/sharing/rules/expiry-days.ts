import { SHARE_MAX_DAYS } from "@rurove/api-client/resources/shares";
import { addDays, daysUntil } from "../../lib/time-zone";

export const EXPIRY_CHOICES: readonly number[] = [1, 7, 14, SHARE_MAX_DAYS];

/** How many days a link lasts that ends on a date. */
export const expiryDays = (today: string, date: string): number =>
  Math.min(Math.max(daysUntil(date, today), 1), SHARE_MAX_DAYS);

/** The dates that can be chosen. */
export const expiryRange = (today: string) => ({
  min: addDays(today, 1),
  max: addDays(today, SHARE_MAX_DAYS),
});
