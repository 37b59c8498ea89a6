import type { AudioPersistenceStatus } from "../../recording-engine/audio-upload/audio-persistence-status";
import { isResumable } from "../../recording-parts/controls/is-resumable";
import {
  heldMinutes,
  holdMinutesLeft,
  type LiveLimits,
  showsPresenceQuestion,
  silenceMinutesLeft,
} from "../recorder/limits";
import { isBusyWith, type LiveState, lacksSystemAudio } from "../recorder/live-state";

export type LiveNotice =
  /** Until it lets its connection go, and with it the speakers' numbers; null: it has none */
  | { kind: "paused"; secondsLeft: number | null; canResume: boolean }
  | { kind: "silence"; minutesLeft: number }
  | { kind: "presence" }
  | { kind: "hold"; minutes: number; minutesLeft: number }
  | { kind: "grace"; endsAt: string }
  | { kind: "muted" }
  | { kind: "no-system-audio"; isConnecting: boolean }
  /** `isRefused`: another screen has the recording, and nothing more is taken from this one */
  | { kind: "transcript"; pending: number; canResume: boolean; isRefused: boolean }
  | { kind: "audio"; status: AudioPersistenceStatus }
  | { kind: "reconnecting"; isHolding: boolean }
  | { kind: "catching-up" }
  | { kind: "error"; code: string; canResume: boolean };

const CONNECTION_ERRORS = [
  "recognition_interrupted",
  "recording_lease_expired",
  "recording_server_unreachable",
];

/**
 * What a running recording has to say, each matter once: while the network is the trouble, what follows from it needs
 * no words of its own.
 */
export function liveNotices(
  state: LiveState,
  limits: LiveLimits,
  isOffline: boolean,
  now: number,
): LiveNotice[] {
  const { lifecycle, transcript, audio, heldAudio, pauseWindowUntil } = state;
  const hasConnectionTrouble =
    isOffline ||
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
    isUnsaved && {
      kind: "transcript",
      pending: transcript.pending,
      canResume: isSaveError && lifecycle === "interrupted",
      isRefused: state.error === "recording_control_conflict",
    },
    audio !== null &&
      !hasConnectionTrouble &&
      (audio.state === "error" || audio.reason === "recording_unavailable") && {
        kind: "audio",
        status: audio,
      },
    lifecycle === "reconnecting" && { kind: "reconnecting", isHolding: heldAudio === "holding" },
    lifecycle === "recording" && heldAudio === "catching-up" && { kind: "catching-up" },
    error !== null && { kind: "error", code: error, canResume: isResumable(lifecycle) },
  ];
  return notices.filter((notice) => notice !== false && notice !== null);
}
