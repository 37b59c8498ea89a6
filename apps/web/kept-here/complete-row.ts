import { type NewTranscriptSegment, SPEAKER_UNKNOWN } from "@rurove/api-client/resources/transcript";
import {
  type Complete,
  choiceOf,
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
  ClockReading,
  KeptRecorder,
  KeptRow,
  KeptSentence,
  KeptSlice,
  KeptSound,
  KeptStore,
  KeptText,
} from "./kept-database";

const owned = {
  userId: text,
  orgId: text,
  sessionId: text,
  // Without its date nobody can say that it is too old.
  keptAt: (stored: unknown) => (typeof stored === "number" ? stored : Date.now()),
};
const anything = (stored: unknown) => stored;
const ifTrue = choiceOf([true], undefined);

const clock = recordOf<ClockReading>({
  readMs: number,
  atMs: (stored) => (typeof stored === "number" ? stored : null),
});

const sound = recordOf<KeptSound>({
  ...owned,
  recordingId: text,
  idempotencyKey: text,
  waitingUntil: (stored) => (Array.isArray(stored) ? stored.filter(Number.isFinite) : undefined),
  clock: (stored) => (Number.isFinite(Object(stored).readMs) ? clock(stored) : undefined),
  hasWords: ifTrue,
  isStopped: ifTrue,
  recognition: anything,
  writtenUntilMs: optional(number),
  // What may not be saved isn't, in whatever way a version says so.
  isOnlyForWords: (stored) => (stored ? true : undefined),
  isUndecided: orElse(choiceOf([true, false], true), undefined),
});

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
  // Without the name that the service knows, it makes a recording of its own.
  sound: (stored) => sound({ idempotencyKey: Object(stored).recordingId, ...Object(stored) }),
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
