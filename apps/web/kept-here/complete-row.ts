import { type NewTranscriptSegment, SPEAKER_UNKNOWN } from "@rurove/api-client/resources/transcript";
import {
  boolean,
  type Complete,
  listOf,
  mapOf,
  nullable,
  number,
  only,
  optional,
  orElse,
  recordOf,
  text,
} from "../lib/complete";
import type {
  KeptRecorder,
  KeptRow,
  KeptSentence,
  KeptSlice,
  KeptSound,
  KeptStore,
  KeptText,
} from "./kept-database";

const owned = { userId: text, orgId: text, sessionId: text, keptAt: number };
const anything = (stored: unknown) => stored;
const ifTrue = (stored: unknown) => stored === true || undefined;

const segment = recordOf<NewTranscriptSegment>({
  speaker_key: orElse(text, SPEAKER_UNKNOWN),
  seq: number,
  t_start_ms: nullable(number),
  t_end_ms: nullable(number),
  text_ja: text,
  text_translated: nullable(text),
  source_language_durations: nullable(mapOf(number)),
});

/** The rows of each store as this version has them, whichever wrote them. */
export const completeRow: { readonly [Name in KeptStore]: Complete<KeptRow<Name>> } = {
  sentences: recordOf<KeptSentence>({ ...owned, seq: number, recorderId: optional(text), segment }),
  sound: recordOf<KeptSound>({
    ...owned,
    recordingId: text,
    idempotencyKey: text,
    waitingUntil: optional(listOf(number)),
    hasWords: ifTrue,
    isStopped: ifTrue,
    recognition: anything,
    isOnlyForWords: ifTrue,
    isUndecided: optional(boolean),
  }),
  slices: recordOf<KeptSlice>({
    sessionId: text,
    recordingId: text,
    sequence: number,
    offset: number,
    startMs: number,
    epoch: orElse(number, 1),
    pcm: only((stored): stored is KeptSlice["pcm"] => ArrayBuffer.isView(stored)),
  }),
  // Whoever has typed it knows the rest.
  texts: recordOf<KeptText>({ ...owned, subject: text, draft: anything }),
  recorders: recordOf<KeptRecorder>({ ...owned, recorderId: text }),
};
