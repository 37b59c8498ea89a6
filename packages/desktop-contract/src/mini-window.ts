import {
  among,
  anyOf,
  arrayOf,
  boundedText,
  type Guard,
  type Guarded,
  integerFrom,
  isBoolean,
  isUuid,
  isUuidV4,
  nullable,
  recordOf,
  visibleText,
} from "./record";
import { RECORDER_STATES, STOP_REASONS } from "./recording";
import { type DesktopResult, isDesktopResult, isVoid } from "./result";

/** What the main window and the small one with the transcript tell each other, by way of the shell. */

// The page sends no more than the small window can show.
export const MINI_MAX_TURNS = 60;
export const MINI_MAX_TEXT_LENGTH = 1000;
/** Interim lines, and separately translation drafts. */
export const MINI_MAX_DRAFTS = 8;
export const MINI_MAX_SPEAKERS = 32;
/** Turn keys, speaker labels and draft ids. */
const MINI_MAX_KEY_LENGTH = 64;

const CARD_MODES = ["sentence", "paragraph"] as const;

const miniKey = (value: unknown): value is string => boundedText(value, MINI_MAX_KEY_LENGTH);
const miniText = (value: unknown): value is string => boundedText(value, MINI_MAX_TEXT_LENGTH, true);
const miniId: Guard<string> = (value): value is string => miniKey(value) && value !== "";

/** One run of the mini window for one meeting; every record between the two windows names it. */
const context = { sessionId: isUuid, generation: isUuidV4 };

export const isDesktopMiniContext = recordOf(context);
export type DesktopMiniContext = Guarded<typeof isDesktopMiniContext>;

const miniTurn = recordOf(
  { key: miniId, speaker: miniKey, text: miniText, translated: nullable(miniText) },
  {
    optional: {
      seq: integerFrom(0),
      presentationMode: among(CARD_MODES),
      presentationEpoch: integerFrom(0),
      epochBoundary: isBoolean,
      boundaryReason: among(["auto_renew"]),
    },
  },
);

const miniInterimLine = recordOf({ text: miniText, speaker: miniKey });

const miniTranslationDraft = recordOf({
  id: miniId,
  source: miniText,
  translated: miniText,
  speaker: miniKey,
});

const miniTranscript = recordOf(
  {
    speakers: arrayOf(visibleText(MINI_MAX_KEY_LENGTH), MINI_MAX_SPEAKERS),
    finals: arrayOf(miniTurn, MINI_MAX_TURNS),
    interim: arrayOf(miniInterimLine, MINI_MAX_DRAFTS),
    translationDrafts: arrayOf(miniTranslationDraft, MINI_MAX_DRAFTS),
    translating: isBoolean,
    contentMode: among(["bilingual", "translation"]),
    cardMode: among(CARD_MODES),
    presentationEpoch: integerFrom(0),
  },
  { rule: ({ speakers }) => new Set(speakers).size === speakers.length },
);
export type DesktopMiniTranscript = Guarded<typeof miniTranscript>;

const clockTime: Guard<string> = (value): value is string =>
  typeof value === "string" && /^[0-2]\d:[0-5]\d$/.test(value);

/** The warning that precedes an automatic stop, or that of a service that can't be reached for long. */
const isDesktopMiniWarning = anyOf(
  recordOf({ kind: among(["presence"]) }),
  recordOf({ kind: among(["silence"]), remainingMinutes: integerFrom(0) }),
  recordOf({ kind: among(["pause"]), pausedMinutes: integerFrom(0), remainingMinutes: integerFrom(0) }),
  recordOf({
    kind: among(["outage"]),
    since: clockTime,
    /** From then on what is said gets no words; told only once that is near */
    wordsEndAt: nullable(clockTime),
    isTooLate: isBoolean,
  }),
);
export type DesktopMiniWarning = Guarded<typeof isDesktopMiniWarning>;

const captureSources = arrayOf(among(["display", "mic"]), 2);
/** Sources have one order, so that equal sets are equal records. */
const orderedSources = (sources: Guarded<typeof captureSources>): boolean =>
  sources.length < 2 || (sources[0] === "display" && sources[1] === "mic");

const elapsedSeconds: Guard<number> = (value): value is number =>
  typeof value === "number" && value >= 0 && value <= Number.MAX_SAFE_INTEGER;

export const isDesktopMiniSnapshot = recordOf(
  {
    ...context,
    /** Rises with every snapshot of one generation. */
    revision: integerFrom(1),
    state: among(RECORDER_STATES),
    elapsedSeconds,
    transcript: miniTranscript,
    stopReason: nullable(among(STOP_REASONS)),
    warning: nullable(isDesktopMiniWarning),
    unheardSources: captureSources,
    /** The month's minutes are used up, and the recording ends at this time of the day. */
    extraTimeUntil: nullable(clockTime),
    error: nullable(among(["capture", "transcript-save", "audio-save", "signed-out"])),
  },
  {
    /** The service ended the recording; then there is no reason of the recorder's own. */
    optional: { serviceStopped: isBoolean },
    rule: ({ state, stopReason, serviceStopped, warning, unheardSources }) =>
      (state === "stopped") === (stopReason !== null || serviceStopped === true) &&
      (warning === null || state === (warning.kind === "pause" ? "paused" : "recording")) &&
      orderedSources(unheardSources),
  },
);
export type DesktopMiniSnapshot = Guarded<typeof isDesktopMiniSnapshot>;

/** Snapshots may overtake each other, and the page may get one twice. */
export const isOlderSnapshot = (snapshot: DesktopMiniSnapshot, other: DesktopMiniSnapshot): boolean =>
  snapshot.sessionId === other.sessionId &&
  snapshot.generation === other.generation &&
  snapshot.revision < other.revision;

/** What the small window asks of the recording. */
const COMMANDS = [
  "pause",
  "resume",
  "stop",
  "restore",
  "extend-silence",
  "extend-pause",
  "confirm-presence",
] as const;
export type MiniCommand = (typeof COMMANDS)[number];

export const isDesktopMiniCommandInput = recordOf({ ...context, command: among(COMMANDS) });

export const isDesktopMiniCommandRequest = recordOf({ ...context, id: isUuidV4, command: among(COMMANDS) });
export type DesktopMiniCommandRequest = Guarded<typeof isDesktopMiniCommandRequest>;

export const isDesktopMiniCommandResolution = recordOf({
  ...context,
  id: isUuidV4,
  result: (value): value is DesktopResult<null> => isDesktopResult(value, isVoid),
});
