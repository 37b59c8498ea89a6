import { AUDIO_PART_MS } from "@rurove/api-client/resources/audio-recordings";
import { getRecordingState } from "@rurove/api-client/resources/recording";
import type { Engine } from "../engine";
import type { Renewal } from "../session/recorder-lease";

/** After that the service ends the meeting. */
const MAX_SILENT_MS = 3_600_000;

/** Claims the recorder for a new live connection, and goes on where the service's part of the meeting ends. */
export async function claimRecorder(engine: Engine, renewal?: Renewal): Promise<void> {
  const { earlier, lease, phase, segments, session, tap } = engine;
  const { epoch } = lease;
  const heldMs = phase.is("connecting") ? await heldElsewhereMs(engine) : 0;
  const answer = await lease.claim(renewal);
  if (!answer) return;
  segments.continueFrom(answer.next_seq);
  const isNew = answer.next_seq === 0 && answer.time_offset_ms === 0;
  const hasOthers = answer.epoch > epoch + 1;
  session.continueFrom(answer.time_offset_ms + (hasOthers ? heldMs : 0), isNew);
  // A page that was killed could tell nobody that its last words are missing.
  const isTakenUp = !isNew && tap.endMs === 0 && !earlier.isHere;
  if ((answer.transcript_incomplete || isTakenUp) && !segments.isIncomplete) segments.markIncomplete();
}

/**
 * Whoever fell silent without a farewell may still have what was said since, and send it later: so much of the meeting
 * belongs to that.
 */
async function heldElsewhereMs({ client, recorderId, sessionId }: Engine): Promise<number> {
  if (!recorderId) return 0;
  const { state, recorder_seen_at } = await getRecordingState(client, sessionId);
  if (state !== "recording" || !recorder_seen_at) return 0;
  const silentMs = Math.max(0, Date.now() - Date.parse(recorder_seen_at));
  return Math.min(silentMs + AUDIO_PART_MS, MAX_SILENT_MS);
}
