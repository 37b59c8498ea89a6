import type { ApiClient } from "@rurove/api-client/create-client";
import type { RecordingRecoveryInfo } from "@rurove/api-client/resources/recording";
import type { KeptOwner } from "../../kept-here/kept-database";
import type { WritableStore } from "../../lib/store";
import type { CaptureSession } from "../../recording-engine/capture/capture-session";
import type { createCapturePreparation } from "../../recording-engine/capture/create-capture-preparation";
import type { RecordingHandlers } from "../../recording-engine/live-recording";
import type { startLiveRecording } from "../../recording-engine/start-live-recording";
import { isPausable } from "../../recording-parts/controls/is-resumable";
import type { LiveLimits } from "./limits";
import type { CaptureTarget, LiveState, Task } from "./live-state";

/** The engine's handlers that concern the words alone. */
type TranscriptHandlers = Required<
  Pick<
    RecordingHandlers,
    "onFinal" | "onInterim" | "onInterimDrafts" | "onTranslationDrafts" | "onWaitingSound"
  >
>;

/** Something worth a short message. */
export interface LiveNews {
  text:
    | "audioConnected_pcMic"
    | "audioConnected_mic"
    | "audioConnected_pc"
    | "sourceSwitched"
    | "sourceSwitchFailed"
    | "micFellBackToDefault"
    | "folderGone"
    | "earlierMeetingGone"
    | "applied"
    | "appliedOnResume"
    | "applyFailed"
    | "recordError";
  /** Bad news; a code that the catalog knows has its own text */
  failure?: { code: string | null };
  retry?: CaptureTarget;
}

export interface LiveRecorderOptions {
  client: ApiClient;
  /** Whose sentences this computer keeps until the service has them */
  owner: KeptOwner | null;
  resumed: RecordingRecoveryInfo | null;
  transcript: TranscriptHandlers;
  limits: LiveLimits;
  startEngine: typeof startLiveRecording;
  capture: ReturnType<typeof createCapturePreparation>;
  tell: (news: LiveNews) => void;
  /** Reaches those who don't look at the window */
  notifyPresenceCheck: () => void;
  /** The meeting has ended: its own page takes this one's place */
  openReview: (sessionId: string) => void;
}

/** The clocks of a running recording, and the question whether anybody is still there */
export interface RecordingWatch {
  /** To be called before the state changes what the clocks count. */
  updateClocks: () => void;
  /** Somebody spoke, or a new stretch of listening begins. */
  hear: () => void;
  /** The service has answered. */
  reach: () => void;
  hearLevel: (level: number) => void;
  confirmPresence: () => void;
  dispose: () => void;
}

/** What the functions of a recorder share. Nothing outside of this folder sees it. */
export interface RecorderCore extends LiveRecorderOptions {
  store: WritableStore<LiveState>;
  /** Names this page towards the service; another one after each meeting that was cancelled */
  recorderId: string;
  /** Of the start that runs, or of the one that led to the running recording */
  attempt: AbortController | null;
  /** A meeting that was made for a recording which has not begun yet */
  pendingMeeting: string | null;
  watch: RecordingWatch;
  endFollowing: () => void;
  /** Its member has gone on to something else in the middle of the saving. */
  isLeft: boolean;
}

/** The state says that the recorder is busy with these for as long as `work` takes. */
export async function during<Outcome>(
  { store }: RecorderCore,
  tasks: readonly Task[],
  work: () => Promise<Outcome>,
): Promise<Outcome> {
  store.set({ busy: [...store.getState().busy, ...tasks] });
  try {
    return await work();
  } finally {
    store.set({ busy: store.getState().busy.filter((task) => !tasks.includes(task)) });
  }
}

/** Shows which sources can be heard, of one holder at a time. */
export function followSources(
  core: RecorderCore,
  holder: Pick<CaptureSession, "subscribeConnectionStatus">,
): void {
  core.endFollowing();
  core.endFollowing = holder.subscribeConnectionStatus((connectionStatus) => {
    const { lifecycle, heardSources } = core.store.getState();
    core.store.set({
      connectionStatus,
      heardSources: isPausable(lifecycle) ? connectionStatus : heardSources,
    });
  });
}

const CODE = /^[a-z]+(_[a-z]+)+$/;

/** Failures of the engine are named by their message. */
export const engineErrorCode = (error: unknown): string | null =>
  error instanceof Error && CODE.test(error.message) ? error.message : null;
