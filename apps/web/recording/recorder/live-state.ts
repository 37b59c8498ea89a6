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

/** What the recorder was asked for and is still doing. */
export type Task =
  | "starting"
  | "stopping"
  /** It is being paused or resumed */
  | "toggling"
  /** It has just been paused or resumed */
  | "toggled"
  | "switching-source"
  | "connecting-mic"
  /** Other languages or another background are being applied */
  | "reconfiguring";

/** How far the meeting is. Changed by the start and the stop. */
interface Course {
  phase: LivePhase;
  sessionId: string;
  /** The running recording; also one whose transcript could not be saved */
  controller: RecordingController | null;
  /** The recording after its stop, while its sound may still be on the way */
  finished: RecordingController | null;
  stopReason: StopReason;
  saveFailure: { of: "transcript"; code: string | null } | { of: "audio" } | null;
  /** Null until the meeting has been loaded after the stop */
  review: MinutesReview | null;
}

/** What the engine reports. Changed by its handlers. */
interface EngineReport {
  /** The engine's own state, whatever was asked of it last */
  lifecycle: LifecycleState;
  transcript: TranscriptPersistenceStatus;
  audio: AudioPersistenceStatus | null;
  /** Since when some of the sound is lost */
  soundMissingSince: string | null;
  isIncomplete: boolean;
  isSourceMuted: boolean;
  heldAudio: HeldAudioState;
  /** Since when the service can't be reached, and since when there is no room for what is said */
  outageSince: string | null;
  fullSince: string | null;
  /** Without a connection this computer can keep only a few minutes */
  isUnkept: boolean;
  /** Of the meeting's sound, so much still waits for its words */
  waitingMs: number;
  /** While stopping: how long it takes until all sound has its words */
  finishingMs: number | null;
  /** Until when a pause keeps its connection, or has kept it; null: it has none */
  pauseWindowUntil: number | null;
  /** The month's minutes are used up; the last ones end at `stopAt` */
  grace: { endsAt: string; stopAt: number } | null;
  isTranslationWithdrawn: boolean;
  /** How loud it is, from 0 to 1 */
  level: number;
}

/** By this a recording ends that nobody ends. Kept by the watch. */
interface Watched {
  /** What the clock of the meeting reads */
  elapsedMs: number;
  /** Since anything was heard */
  silentMs: number;
  /** Since it stopped recording, for whatever reason */
  heldMs: number;
  /** Since the service was reached last, while there is no connection */
  outageMs: number;
  isAskingPresence: boolean;
}

/** What is listened to. Changed where the sources are chosen. */
interface Sources {
  mode: CaptureMode;
  /** What was chosen last, while its sources are being opened */
  wantedMode: CaptureMode | null;
  /** The microphone was asked for and could not be had; `mode` does without it */
  isMicWanted: boolean;
  /** Why, until the member has answered; while it records, until it is back */
  micFallback: BlockingMicCode | null;
  /** Null: whatever the system uses */
  micDeviceId: string | null;
  micProcessing: MicProcessing;
  connectionStatus: ConnectionStatus;
  /** Those that were connected when somebody listened last: a pause closes the microphone, and that changes no meeting. */
  heardSources: ConnectionStatus;
  lastFailedTarget: CaptureTarget | null;
}

/**
 * All that the page knows of a recording. Whoever shows a part of it selects that part. Its times are those of
 * `performance.now()`: when somebody sets the computer's clock, no recording may end by that.
 */
export interface LiveState extends Course, EngineReport, Watched, Sources {
  /** Several at once: one may pause while a source is being opened, and stop whatever goes on. */
  busy: readonly Task[];
  /** A code with a text in the catalog, or one to be named as it is */
  error: string | null;
  isStartPanelOpen: boolean;
}

const NO_SOURCES: ConnectionStatus = { display: false, mic: false };

type Preferences = Pick<LiveState, "mode" | "micDeviceId" | "micProcessing">;

/** Before the start; `resumed` is an interrupted recording that is taken up again. */
export const initialLiveState = (
  preferences: Preferences,
  resumed: RecordingRecoveryInfo | null,
): LiveState => ({
  phase: "setup",
  sessionId: resumed?.session_id ?? "",
  controller: null,
  finished: null,
  stopReason: "user",
  saveFailure: null,
  review: null,

  lifecycle: "connecting",
  transcript: { state: "saved", pending: 0, lastSavedAt: null },
  audio: null,
  soundMissingSince: null,
  isIncomplete: resumed?.transcript_incomplete ?? false,
  isSourceMuted: false,
  heldAudio: null,
  outageSince: null,
  fullSince: null,
  isUnkept: false,
  waitingMs: 0,
  finishingMs: null,
  pauseWindowUntil: null,
  grace: null,
  isTranslationWithdrawn: false,
  level: 0,

  elapsedMs: resumed?.time_offset_ms ?? 0,
  silentMs: 0,
  heldMs: 0,
  outageMs: 0,
  isAskingPresence: false,

  ...preferences,
  wantedMode: null,
  isMicWanted: false,
  micFallback: null,
  connectionStatus: NO_SOURCES,
  heardSources: NO_SOURCES,
  lastFailedTarget: null,

  busy: [],
  error: null,
  isStartPanelOpen: true,
});

/** From then on a lost connection is nothing that will be over in a moment. */
const LONG_OUTAGE_MS = 300_000;

export const isLongOutage = ({ lifecycle, heldAudio, outageMs }: LiveState): boolean =>
  lifecycle === "reconnecting" && heldAudio === "holding" && outageMs >= LONG_OUTAGE_MS;

/** What the member sees of it: without a connection it records as well, and without room it doesn't. */
export function shownLifecycle(state: LiveState): LifecycleState {
  if (state.heldAudio === "full") return "interrupted";
  return isLongOutage(state) ? "recording" : state.lifecycle;
}

/** It is going on, but nothing is recorded now. */
export const isHeld = ({ phase, lifecycle }: LiveState): boolean =>
  phase === "recording" && lifecycle !== "recording";

/** The service's word for a recording that others have taken, or ended */
export const CONFLICT = "recording_control_conflict";

/** It goes on without this page, or is over. */
export const isTaken = ({ phase, lifecycle, error }: LiveState): boolean =>
  phase === "recording" && lifecycle === "interrupted" && error === CONFLICT;

/** What is really heard, or was before a pause: an online meeting goes on when one of its two sources can't be had. */
export function heardMode({ phase, mode, heardSources: { display, mic } }: LiveState): CaptureMode {
  if (phase !== "recording" || mode !== "pc-and-mic" || display === mic) return mode;
  return display ? "pc-only" : "mic-only";
}

/** Those who aren't in the room are not heard. */
export const lacksSystemAudio = (state: LiveState): boolean =>
  state.mode === "pc-and-mic" && heardMode(state) === "mic-only";

export const isBusyWith = ({ busy }: Pick<LiveState, "busy">, ...tasks: Task[]): boolean =>
  tasks.some((task) => busy.includes(task));
