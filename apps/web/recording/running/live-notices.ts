import type { AudioPersistenceStatus } from "../../recording-engine/audio-upload/audio-persistence-status";
import { isResumable } from "../../recording-parts/controls/is-resumable";
import {
  heldMinutes,
  holdMinutesLeft,
  type LiveLimits,
  showsPresenceQuestion,
  silenceMinutesLeft,
} from "../recorder/limits";
import type { LiveState } from "../recorder/live-state";

export type LiveNotice =
  /** Null: the connection has been let go, and with it the speakers' numbers */
  | { kind: "paused"; secondsLeft: number | null; canResume: boolean }
  | { kind: "silence"; minutesLeft: number }
  | { kind: "presence" }
  | { kind: "hold"; minutes: number; minutesLeft: number }
  | { kind: "grace"; endsAt: string }
  | { kind: "muted" }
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
    (lifecycle === "interrupted" && CONNECTION_ERRORS.includes(state.error ?? ""));
  const isUnsaved = transcript.state === "error" && !hasConnectionTrouble;
  const isSaveError = state.error === "transcript_save_failed";
  // What ended the last connection is over once there is to be a new one.
  const isConnecting = lifecycle === "connecting" || lifecycle === "reconnecting";
  const error = isConnecting || (isSaveError && isUnsaved) ? null : state.error;
  const windowMs = (pauseWindowUntil ?? 0) - now;
  const silenceLeft = silenceMinutesLeft(state, limits);
  const holdLeft = holdMinutesLeft(state, limits);

  const notices: (LiveNotice | false | null)[] = [
    lifecycle === "paused" && {
      kind: "paused",
      secondsLeft: windowMs > 0 ? Math.ceil(windowMs / 1000) : null,
      canResume: error === null,
    },
    silenceLeft !== null && { kind: "silence", minutesLeft: silenceLeft },
    showsPresenceQuestion(state, limits) && { kind: "presence" },
    holdLeft !== null && { kind: "hold", minutes: heldMinutes(state), minutesLeft: holdLeft },
    state.grace && { kind: "grace", endsAt: state.grace.endsAt },
    state.isSourceMuted && { kind: "muted" },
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
