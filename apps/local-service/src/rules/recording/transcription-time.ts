import type { GraceTime } from "@rurove/api-client/resources/recording";
import { forbidden } from "../../server/refusal";
import { fromNow, HOUR, isPast, MINUTE, SECOND, since } from "../../store/clock";
import type { Meeting } from "../../store/records/meetings";
import type { Member } from "../../store/records/people";

const GRACE_MS = HOUR;

const isUsedUp = ({ usage }: Member): boolean => usage.stt_used >= usage.stt_quota;

/** For new recordings: running ones may go on for a while. */
export function requireMinutes(member: Member): void {
  if (isUsedUp(member)) throw forbidden("stt_minutes.exhausted");
}

/** Counts recorded time; who uses up the month's minutes while recording gets a last hour. */
export function countMinutes(member: Member, ms: number): void {
  member.usage.stt_used += ms / MINUTE;
  if (isUsedUp(member)) member.grace_ends_at ??= fromNow(GRACE_MS);
}

/**
 * For the page that holds the recording. Null ends a grace time there: it is told only to a page that counts one down,
 * and again and again, because an answer may get lost.
 */
export function graceTime(member: Member, { recorder }: Meeting): GraceTime {
  if (!isUsedUp(member)) member.grace_ends_at = null;
  const { grace_ends_at } = member;
  if (!grace_ends_at) return recorder.knows_grace ? { stt_grace_ends_at: null } : {};
  recorder.knows_grace = true;
  const left = Math.max(0, Math.ceil(-since(grace_ends_at) / SECOND));
  return { stt_grace_ends_at: grace_ends_at, stt_grace_seconds_left: left };
}

/** For what continues a recording. */
export function requireGrace(member: Member): void {
  if (member.grace_ends_at && isUsedUp(member) && isPast(member.grace_ends_at)) {
    throw forbidden("stt_minutes.grace_ended");
  }
}
