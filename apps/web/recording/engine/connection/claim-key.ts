import { getRecognitionKey, type RecognitionKey } from "@rurove/api-client/resources/recording";
import type { Engine } from "../session/engine";
import type { Renewal } from "../session/recorder-lease";
import { revokeTranslation } from "./revoke-translation";

/** Claims the recorder for a new connection. */
export async function claimRecorder(engine: Engine, renewal?: Renewal): Promise<void> {
  const answer = await engine.lease.claim(renewal);
  if (!answer) return;
  engine.segments.continueFrom(answer.next_seq);
  const isNew = answer.next_seq === 0 && answer.time_offset_ms === 0;
  engine.session.continueFrom(answer.time_offset_ms, isNew);
  // A page that was killed could tell nobody that its last words are missing.
  const isTakenUp = !isNew && engine.captureEndMs === 0;
  if ((answer.transcript_incomplete || isTakenUp) && !engine.isIncomplete) engine.markIncomplete();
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
