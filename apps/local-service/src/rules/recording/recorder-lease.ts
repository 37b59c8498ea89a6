import { conflict } from "../../server/refusal";
import { now, SECOND, since } from "../../store/clock";
import type { Meeting } from "../../store/records/meetings";

/** A recorder tells every five seconds that it is there; so long a silence ends its lease. */
export const LEASE_MS = 30 * SECOND;

/** Who has stopped still holds it: the last sentences and sounds are on their way. */
export const isHeld = ({ recorder }: Meeting): boolean =>
  recorder.holder !== null &&
  recorder.seen_at !== null &&
  since(recorder.seen_at) < LEASE_MS &&
  recorder.state !== "interrupted";

/** Somebody is recording at this moment. */
export const isLeaseActive = (meeting: Meeting): boolean =>
  isHeld(meeting) && meeting.recorder.state !== "stopped";

/** Ends the recording; the meeting then waits for its minutes. Ending it again changes nothing. */
export function endRecording(meeting: Meeting, stop_reason: string | null = null): void {
  if (meeting.status !== "recording") return;
  const { segments } = meeting.transcript;
  const spokenMs = segments.reduce(
    (end, { t_end_ms, t_start_ms }) => Math.max(end, t_end_ms ?? t_start_ms ?? 0),
    0,
  );
  meeting.status = "stopped";
  meeting.recorder.state = "stopped";
  meeting.ended_at ??= now();
  meeting.stop_reason ??= stop_reason;
  meeting.duration_seconds ??= Math.round(spokenMs / SECOND);
}

/** Only the page that claimed the recording last may say how it goes on. */
export function refuseOthers({ recorder }: Meeting, recorder_id: string): void {
  if (recorder.holder !== recorder_id) throw conflict();
}
