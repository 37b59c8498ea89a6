import type { MinutesReview } from "@rurove/api-client/resources/minutes";
import type { RecordingRecoveryInfo } from "@rurove/api-client/resources/recording";
import type { StopReason } from "@rurove/desktop-contract/recording";
import type { AudioPersistenceStatus } from "../../recording-engine/audio-upload/audio-persistence-status";
import type { BlockingMicCode } from "../../recording-engine/capture/capture-errors";
import type { CaptureMode, CaptureSourceKind } from "../../recording-engine/capture/capture-mode";
import type { ConnectionStatus, MicProcessing } from "../../recording-engine/capture/capture-session";
import type {
  HeldAudioState,
  LifecycleState,
  RecordingController,
  TranscriptPersistenceStatus,
} from "../../recording-engine/live-recording";

type LivePhase = "setup" | "recording" | "saving" | "saving-audio" | "ended" | "failed";

/** What failed to open, to be tried again. */
export type CaptureTarget = { mode: CaptureMode } | { kind: CaptureSourceKind };

/**
 * All that the page knows of a recording. Whoever shows a part of it selects that part. Its times are those of
 * `performance.now()`: when somebody sets the computer's clock, no recording may end by that.
 */
export interface LiveState {
  phase: LivePhase;
  /** The engine's own state, whatever was asked of it last */
  lifecycle: LifecycleState;
  sessionId: string;
  /** The running recording; also one whose transcript could not be saved */
  controller: RecordingController | null;
  /** The recording after its stop, while its sound may still be on the way */
  finished: RecordingController | null;

  isStarting: boolean;
  isStopping: boolean;
  /** It is being paused or resumed */
  isToggling: boolean;
  isSwitchingSource: boolean;
  isConnectingMic: boolean;
  isReconfiguring: boolean;

  /** A code with a text in the catalog, or one to be named as it is */
  error: string | null;
  saveFailure: { of: "transcript"; code: string | null } | { of: "audio" } | null;
  stopReason: StopReason;
  /** Null until the meeting has been loaded after the stop */
  review: MinutesReview | null;

  transcript: TranscriptPersistenceStatus;
  audio: AudioPersistenceStatus | null;
  isIncomplete: boolean;
  isSourceMuted: boolean;
  heldAudio: HeldAudioState;
  /** While stopping: how much sound still waits for its transcript */
  finishingMs: number | null;
  pauseWindowUntil: number | null;
  /** The month's minutes are used up; the last ones end at `stopAt` */
  grace: { endsAt: string; stopAt: number } | null;
  isTranslationWithdrawn: boolean;

  elapsedMs: number;
  /** Since anything was heard */
  silentMs: number;
  /** Since it stopped recording, for whatever reason */
  heldMs: number;
  isAskingPresence: boolean;
  /** How loud it is, from 0 to 1 */
  level: number;

  mode: CaptureMode;
  /** The microphone was asked for and could not be had; `mode` does without it */
  isMicWanted: boolean;
  /** Why, until the member has answered */
  micFallback: BlockingMicCode | null;
  /** Null: whatever the system uses */
  micDeviceId: string | null;
  micProcessing: MicProcessing;
  connectionStatus: ConnectionStatus;
  lastFailedTarget: CaptureTarget | null;
  isStartPanelOpen: boolean;
}

const NO_SOURCES: ConnectionStatus = { display: false, mic: false };

type Preferences = Pick<LiveState, "mode" | "micDeviceId" | "micProcessing">;

/** Before the start; `resumed` is an interrupted recording that is taken up again. */
export const initialLiveState = (
  preferences: Preferences,
  resumed: RecordingRecoveryInfo | null,
): LiveState => ({
  ...preferences,
  phase: "setup",
  lifecycle: "connecting",
  sessionId: resumed?.session_id ?? "",
  controller: null,
  finished: null,
  isStarting: false,
  isStopping: false,
  isToggling: false,
  isSwitchingSource: false,
  isConnectingMic: false,
  isReconfiguring: false,
  error: null,
  saveFailure: null,
  stopReason: "user",
  review: null,
  transcript: { state: "saved", pending: 0, lastSavedAt: null },
  audio: null,
  isIncomplete: resumed?.transcript_incomplete ?? false,
  isSourceMuted: false,
  heldAudio: null,
  finishingMs: null,
  pauseWindowUntil: null,
  grace: null,
  isTranslationWithdrawn: false,
  elapsedMs: resumed?.time_offset_ms ?? 0,
  silentMs: 0,
  heldMs: 0,
  isAskingPresence: false,
  level: 0,
  isMicWanted: false,
  micFallback: null,
  connectionStatus: NO_SOURCES,
  lastFailedTarget: null,
  isStartPanelOpen: true,
});

/** It is going on, but nothing is recorded now. */
export const isHeld = ({ phase, lifecycle }: LiveState): boolean =>
  phase === "recording" && lifecycle !== "recording";

/** It can neither be paused nor resumed just now. */
export const isTransportBusy = ({ isToggling, lifecycle }: LiveState): boolean =>
  isToggling || lifecycle === "connecting" || lifecycle === "pausing" || lifecycle === "reconnecting";
