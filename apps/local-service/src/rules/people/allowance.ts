import { forbidden } from "../../server/refusal";
import type { Member } from "../../store/records/people";

/** What drafting the minutes of a meeting costs. */
export const MINUTES_CREDITS = 6;
/** And reading somebody's own minutes for a template. */
export const TEMPLATE_CREDITS = 3;

export function requireSeat({ has_seat }: Member): void {
  if (!has_seat) throw forbidden("seat.required");
}

export const creditsLeft = ({ usage }: Member): number => Math.max(0, usage.credit_quota - usage.credit_used);

/** One credit is enough to begin, whatever the work will cost. */
export function requireCredits(member: Member): void {
  if (creditsLeft(member) < 1) throw forbidden("llm_credits.exhausted");
}

/** Never takes more than is left. */
export function payCredits(member: Member, credits: number): void {
  member.usage.credit_used += Math.min(credits, creditsLeft(member));
}
