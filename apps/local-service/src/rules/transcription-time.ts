import { forbidden } from "../server/refusal";
import { fromNow, HOUR, isPast, MINUTE, SECOND, since } from "../store/clock";
import type { Member } from "../store/records/people";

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

/** An answer with null ends the grace time in the application, so it is sent only when new minutes have come. */
export function graceTime(member: Member): {
  stt_grace_ends_at?: string | null;
  stt_grace_seconds_left?: number;
} {
  const { grace_ends_at } = member;
  if (!grace_ends_at) return {};
  if (isUsedUp(member)) {
    const left = Math.max(0, Math.ceil(-since(grace_ends_at) / SECOND));
    return { stt_grace_ends_at: grace_ends_at, stt_grace_seconds_left: left };
  }
  member.grace_ends_at = null;
  return { stt_grace_ends_at: null };
}

/** For what continues a recording. */
export function requireGrace(member: Member): void {
  if (member.grace_ends_at && isUsedUp(member) && isPast(member.grace_ends_at)) {
    throw forbidden("stt_minutes.grace_ended");
  }
}
