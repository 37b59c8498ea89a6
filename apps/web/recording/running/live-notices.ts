import type { AudioPersistenceStatus } from "../../recording-engine/audio-upload/audio-persistence-status";
import type { BlockingMicCode } from "../../recording-engine/capture/capture-errors";
import { isResumable } from "../../recording-parts/controls/is-resumable";
import {
  heldMinutes,
  holdMinutesLeft,
  isTooLateForWords,
  type LiveLimits,
  showsPresenceQuestion,
  silenceMinutesLeft,
  wordsEndAt,
} from "../recorder/limits";
import {
  CONFLICT,
  heardMode,
  isBusyWith,
  isLongOutage,
  type LiveState,
  lacksSystemAudio,
} from "../recorder/live-state";

export type LiveNotice =
  /** Until it lets its connection go, and with it the speakers' numbers; null: it has none */
  | { kind: "paused"; secondsLeft: number | null; canResume: boolean }
  | { kind: "silence"; minutesLeft: number }
  | { kind: "presence" }
  | { kind: "hold"; minutes: number; minutesLeft: number }
  | { kind: "grace"; endsAt: string }
  | { kind: "muted" }
  | { kind: "no-system-audio"; isConnecting: boolean }
  | { kind: "no-microphone"; code: BlockingMicCode; isConnecting: boolean }
  /** `isRefused`: another screen has the recording, and nothing more is taken from this one */
  | { kind: "transcript"; pending: number; canResume: boolean; isRefused: boolean }
  | { kind: "audio"; status: AudioPersistenceStatus }
  | { kind: "sound-missing"; since: string }
  /** Nothing is lost, and nobody has to do anything */
  | { kind: "sound-late" }
  | { kind: "reconnecting"; isHolding: boolean }
  /** `wordsEndAt`: from then on what was said meanwhile can get no words, and perhaps that is so already */
  | { kind: "outage"; since: string; wordsEndAt: string | null; isTooLate: boolean }
  /** There is little room for what is said, and soon none */
  | { kind: "unkept" }
  /** There is no room for what is said */
  | { kind: "full"; since: string }
  /** Of sound that still waits for its words; less than one isn't worth counting */
  | { kind: "catching-up"; minutesLeft: number }
  | { kind: "error"; code: string; canResume: boolean };

/**
 * Something that is said gets lost or soon will, or the recording ends by itself. Whoever is busy with a dialog hears of
 * it too; what mends itself can wait.
 */
export function isUrgent(notice: LiveNotice): boolean {
  switch (notice.kind) {
    case "paused":
    case "audio":
    case "sound-missing":
    case "sound-late":
    case "reconnecting":
    case "catching-up":
      return false;
    case "outage":
      return notice.wordsEndAt !== null;
    default:
      return true;
  }
}

const MINUTE_MS = 60_000;

const CONNECTION_ERRORS = [
  "recognition_interrupted",
  "recording_lease_expired",
  "recording_server_unreachable",
];

/**
 * What a running recording has to say, each matter once: while the network is the trouble, what follows from it needs
 * no words of its own. `isCutOff`: it has just gone, or the member has to sign in again, which the page asks for.
 */
export function liveNotices(
  state: LiveState,
  limits: LiveLimits,
  isCutOff: boolean,
  now: number,
): LiveNotice[] {
  const { lifecycle, transcript, heldAudio, pauseWindowUntil } = state;
  const hasConnectionTrouble =
    isCutOff ||
    lifecycle === "reconnecting" ||
    (lifecycle === "paused" && pauseWindowUntil === null) ||
    (lifecycle === "interrupted" && CONNECTION_ERRORS.includes(state.error ?? ""));
  const isUnsaved = transcript.state === "error" && !hasConnectionTrouble;
  const isSaveError = state.error === "transcript_save_failed";
  // What ended the last connection is over once there is to be a new one.
  const isConnecting = lifecycle === "connecting" || lifecycle === "reconnecting";
  const error = isConnecting || (isSaveError && isUnsaved) ? null : state.error;
  const silenceLeft = silenceMinutesLeft(state, limits);
  const holdLeft = holdMinutesLeft(state, limits);

  const notices: (LiveNotice | false | null)[] = [
    lifecycle === "paused" && {
      kind: "paused",
      secondsLeft: pauseWindowUntil === null ? null : Math.max(0, Math.ceil((pauseWindowUntil - now) / 1000)),
      canResume: error === null,
    },
    silenceLeft !== null && { kind: "silence", minutesLeft: silenceLeft },
    showsPresenceQuestion(state, limits) && { kind: "presence" },
    holdLeft !== null && { kind: "hold", minutes: heldMinutes(state), minutesLeft: holdLeft },
    state.grace && { kind: "grace", endsAt: state.grace.endsAt },
    state.isSourceMuted && { kind: "muted" },
    lifecycle === "recording" &&
      lacksSystemAudio(state) && {
        kind: "no-system-audio",
        isConnecting: isBusyWith(state, "switching-source"),
      },
    lifecycle === "recording" &&
      state.micFallback &&
      heardMode(state) !== state.mode &&
      !state.connectionStatus.mic && {
        kind: "no-microphone",
        code: state.micFallback,
        isConnecting: isBusyWith(state, "switching-source"),
      },
    isUnsaved && {
      kind: "transcript",
      pending: transcript.pending,
      canResume: isSaveError && lifecycle === "interrupted",
      isRefused: state.error === CONFLICT,
    },
    !hasConnectionTrouble && soundNotice(state),
    lifecycle === "reconnecting" && heldAudio !== "full" && reconnectingNotice(state),
    state.fullSince !== null && { kind: "full", since: state.fullSince },
    lifecycle === "recording" &&
      heldAudio === "catching-up" && {
        kind: "catching-up",
        minutesLeft: state.waitingMs < MINUTE_MS ? 0 : Math.ceil(state.waitingMs / MINUTE_MS),
      },
    error !== null && { kind: "error", code: error, canResume: isResumable(lifecycle) },
  ];
  return notices.filter((notice) => notice !== false && notice !== null);
}

function soundNotice({ audio, soundMissingSince, heldAudio }: LiveState): LiveNotice | null {
  if (!audio) return null;
  if (soundMissingSince !== null) return { kind: "sound-missing", since: soundMissingSince };
  // After an outage the words that are still coming say the same.
  if (audio.isLate) return heldAudio === null ? { kind: "sound-late" } : null;
  const isTold = audio.state === "error" || audio.reason === "recording_unavailable";
  return isTold ? { kind: "audio", status: audio } : null;
}

function reconnectingNotice(state: LiveState): LiveNotice {
  const { outageSince, heldAudio } = state;
  if (state.isUnkept) return { kind: "unkept" };
  if (outageSince === null || !isLongOutage(state))
    return { kind: "reconnecting", isHolding: heldAudio === "holding" };
  return {
    kind: "outage",
    since: outageSince,
    wordsEndAt: wordsEndAt(state),
    isTooLate: isTooLateForWords(state),
  };
}
