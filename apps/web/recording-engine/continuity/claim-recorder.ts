import { AUDIO_PART_MS } from "@rurove/api-client/resources/audio-recordings";
import { getRecordingState, type RecordingRecoveryInfo } from "@rurove/api-client/resources/recording";
import { askAgain } from "../../service/ask-again";
import type { Engine } from "../engine";
import { SLIP_MS } from "../pcm/sent-pcm-clock";
import type { Renewal } from "../session/recorder-lease";

/** Less than this is no more than a breath. */
const WORTH_TELLING_MS = 3000;

/** Claims the recorder for a new live connection, and goes on where the meeting is by now. */
export async function claimRecorder(engine: Engine, signal: AbortSignal, renewal?: Renewal): Promise<void> {
  const { client, earlier, lease, phase, recorderId, segments, session, sessionId, tap } = engine;
  const { epoch } = lease;
  const isOpening = recorderId !== undefined && phase.is("connecting");
  const before = isOpening ? await askAgain(() => getRecordingState(client, sessionId), signal) : null;
  const answer = await lease.claim(signal, renewal);
  if (!answer) return;
  segments.continueFrom(answer.next_seq);
  const learning = isOpening ? learnSharedTime(engine) : null;
  const knownMs = answer.time_offset_ms;
  const isNew = answer.next_seq === 0 && knownMs === 0;
  let missedMs = 0;
  // As long as nobody else has claimed it, this page knows best how far the meeting is.
  if (!isNew && answer.epoch > epoch + 1) {
    await learning;
    missedMs = session.continueFrom(knownMs, before ? placeOf(engine, before, knownMs) : knownMs);
  }
  // A page that was killed could tell nobody that its last words are missing.
  const isTakenUp = !isNew && tap.endMs === 0 && !earlier.isHere;
  if (answer.transcript_incomplete || isTakenUp || missedMs > WORTH_TELLING_MS) {
    if (!segments.isIncomplete) segments.markIncomplete();
  }
}

/** The service has just noted when it heard the claim: by that clock all devices can tell how long ago something was. */
async function learnSharedTime({ client, clock, savedSound, session, sessionId }: Engine): Promise<void> {
  const claimedAt = clock.now();
  const state = await getRecordingState(client, sessionId).catch(() => null);
  if (!state?.recorder_seen_at) return;
  clock.setShared(Date.parse(state.recorder_seen_at), claimedAt);
  savedSound.note({ clock: session.reading });
}

/** The meeting has gone on since somebody recorded it, unless that was in a pause. */
function placeOf({ clock, earlier, tap }: Engine, before: RecordingRecoveryInfo, knownMs: number): number {
  const { sharedMs } = clock;
  const kept = tap.endMs === 0 ? earlier.clock : undefined;
  // Otherwise somebody else has gone on after the pause.
  if (kept?.atMs === null && knownMs <= kept.readMs + SLIP_MS) return kept.readMs;
  if (sharedMs === null) return knownMs + AUDIO_PART_MS;
  if (kept?.atMs) return kept.readMs + sharedMs - kept.atMs;
  if (before.state === "paused" || !before.recorder_seen_at) return knownMs;
  // Whoever fell silent may still have what was said last, and send it later.
  return knownMs + AUDIO_PART_MS + sharedMs - Date.parse(before.recorder_seen_at);
}
