import {
  getRecognitionKey,
  getRecordingState,
  type RecognitionKey,
} from "@rurove/api-client/resources/recording";
import { BUFFER_MS, PART_MS } from "../audio-upload/part-buffer";
import type { Engine } from "../session/engine";
import type { Renewal } from "../session/recorder-lease";
import { revokeTranslation } from "./revoke-translation";

/** Claims the recorder for a new connection. */
export async function claimRecorder(engine: Engine, renewal?: Renewal): Promise<void> {
  const { epoch } = engine.lease;
  const heldMs = engine.lifecycle === "connecting" ? await heldElsewhereMs(engine) : 0;
  const answer = await engine.lease.claim(renewal);
  if (!answer) return;
  engine.segments.continueFrom(answer.next_seq);
  const isNew = answer.next_seq === 0 && answer.time_offset_ms === 0;
  const hasOthers = answer.epoch > epoch + 1;
  engine.session.continueFrom(answer.time_offset_ms + (hasOthers ? heldMs : 0), isNew);
  // A page that was killed could tell nobody that its last words are missing.
  const isTakenUp = !isNew && engine.captureEndMs === 0;
  if ((answer.transcript_incomplete || isTakenUp) && !engine.isIncomplete) engine.markIncomplete();
}

/**
 * Whoever fell silent without a farewell may still have what was said since, and send it later: so much of the meeting
 * belongs to that.
 */
async function heldElsewhereMs({ client, options }: Engine): Promise<number> {
  if (!options.recorderId) return 0;
  const { state, recorder_seen_at } = await getRecordingState(client, options.sessionId);
  if (state !== "recording" || !recorder_seen_at) return 0;
  const silentMs = Math.max(0, Date.now() - Date.parse(recorder_seen_at));
  return Math.min(silentMs + PART_MS, BUFFER_MS);
}

/** A key opens one connection only. */
export async function fetchKey(engine: Engine): Promise<RecognitionKey> {
  const { sessionId, recorderId } = engine.options;
  const key = await getRecognitionKey(engine.client, {
    session_id: sessionId,
    ...(recorderId && { recorder_id: recorderId, expected_epoch: engine.lease.epoch }),
  });
  engine.lease.noteGrace(key);
  if (key.translation_allowed === false && engine.translation.mode !== "off") revokeTranslation(engine);
  return key;
}
