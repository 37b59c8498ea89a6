import type { MinutesReview } from "@rurove/api-client/resources/minutes";
import type { StopReason } from "@rurove/desktop-contract/recording";
import { registerRecordingPowerOwner } from "../../desktop/recording-power-owner";
import { isSystemAudioSupported } from "../../desktop/system-audio";
import { noteRunningRecording } from "../../kept-here/running-recording";
import { clearActiveRecording, noteCutOffRecording } from "../../lib/active-recording";
import { createStore, type Store } from "../../lib/store";
import { readChoice } from "../../lib/stored-choice";
import type { CaptureMode, CaptureSourceKind } from "../../recording-engine/capture/capture-mode";
import type { ReconfigurationPatch } from "../../recording-engine/live-recording";
import { noteLeftStop } from "../../recording-engine/session/left-stops";
import { storedCaptureMode, storedMicDevice, storedMicProcessing } from "./capture-preferences";
import {
  changeMicrophone,
  chooseCaptureMode,
  connectSource,
  retryConnection,
  takeMicrophoneBack,
} from "./capture-sources";
import { type CaptureTarget, initialLiveState, isBusyWith, isTaken, type LiveState } from "./live-state";
import { createReconfiguration } from "./reconfigure";
import type { LiveRecorderOptions, RecorderCore, RecordingWatch } from "./recorder-core";
import { type MeetingPlan, startRecording } from "./start-recording";
import { retryAudio, stopRecording } from "./stop-recording";
import { togglePause } from "./toggle-pause";
import { watchRecording } from "./watch-recording";

export type LiveRecorder = ReturnType<typeof createLiveRecorder>;

/** One meeting being recorded, from its preparation to its end: the live page without anything to see. */
export function createLiveRecorder(options: LiveRecorderOptions) {
  const preferences = {
    mode: isSystemAudioSupported() ? readChoice(storedCaptureMode) : "mic-only",
    micDeviceId: readChoice(storedMicDevice),
    micProcessing: readChoice(storedMicProcessing),
  } satisfies Partial<LiveState>;
  const store = createStore(initialLiveState(preferences, options.resumed));
  const core: RecorderCore = {
    ...options,
    store,
    recorderId: crypto.randomUUID(),
    attempt: null,
    pendingMeeting: null,
    watch: {} as RecordingWatch,
    endFollowing: () => {},
    isLeft: false,
  };
  const { capture } = core;
  const reconfiguration = createReconfiguration(core);

  /** The page is gone or going, and nobody was asked: what is recorded waits for the next one. */
  function abandon(): void {
    const { controller, finished } = store.getState();
    finished?.abort("left");
    controller?.abort("left");
    core.attempt?.abort();
    capture.release();
  }

  /** Without its sources the choice that was made for want of a microphone is no longer one. */
  function followPreparation(): void {
    const state = store.getState();
    const { ready, busy } = capture.getState();
    if (state.phase !== "setup" || isBusyWith(state, "starting") || ready || busy) return;
    store.set({ connectionStatus: { display: false, mic: false } });
    if (state.isMicWanted) store.set({ isMicWanted: false, micFallback: null, mode: "pc-and-mic" });
  }

  return {
    state: store as Store<LiveState>,
    /** Why the sources could not be opened, and whether they are being opened */
    preparation: capture as Pick<typeof capture, "getState" | "subscribe">,
    limits: core.limits,

    /** While the page is there; answers with its end. */
    open(): () => void {
      core.watch = watchRecording(core);
      const endPower = registerRecordingPowerOwner(({ kind }) => {
        const { controller } = store.getState();
        if (kind === "suspend" && !controller) core.attempt?.abort();
        controller?.handlePowerEvent(kind);
      });
      const endPreparation = capture.subscribe(followPreparation);
      const onDevices = () => void takeMicrophoneBack(core);
      navigator.mediaDevices?.addEventListener("devicechange", onDevices);
      window.addEventListener("pagehide", abandon);
      return () => {
        navigator.mediaDevices?.removeEventListener("devicechange", onDevices);
        window.removeEventListener("pagehide", abandon);
        endPreparation();
        endPower();
        reconfiguration.cancel();
        core.watch.dispose();
        core.endFollowing();
        const { controller, sessionId } = store.getState();
        // The address of one that was taken up again leads back to it anyway.
        const isCutOff = controller !== null && !isTaken(store.getState());
        if (isCutOff && core.owner && !core.resumed) noteCutOffRecording(sessionId, core.owner);
        abandon();
        clearActiveRecording();
      };
    },

    start: (plan: MeetingPlan) => startRecording(core, plan),
    /** An administrator may have given a seat since the start was refused. */
    forgetMissingSeat() {
      if (store.getState().error === "seat_required") store.set({ error: null });
    },
    stop: (reason: StopReason = "user") => stopRecording(core, reason),
    /** Ends it for somebody who won't look at the meeting now. Answers whether the page may be left. */
    stopToLeave: () => stopRecording(core, "user", { isLeaving: true }),
    retryStop: () =>
      store.getState().saveFailure?.of === "audio"
        ? retryAudio(core)
        : stopRecording(core, store.getState().stopReason),
    setReview: (review: MinutesReview) => store.set({ review }),
    /** Gives up what is not saved yet. */
    discardUnsaved() {
      const { controller, finished } = store.getState();
      // Without its words the meeting still has its sound, and those that can be had come later.
      if (controller) controller.abort("left");
      else finished?.abort();
      store.set({ controller: null });
    },
    /** Doesn't wait until it is saved: what is missing is on this computer, and is sent from there. */
    leaveRest() {
      const { controller, finished, phase, saveFailure, sessionId } = store.getState();
      core.isLeft = true;
      (controller ?? finished)?.abort("left");
      // Without its last sound the meeting is over all the same, and another language goes on with it.
      if (phase === "saving-audio" || saveFailure?.of === "audio")
        store.set({ phase: "ended", saveFailure: null });
      else {
        noteLeftStop(core.client, { sessionId, recorderId: core.recorderId });
        store.set({ controller: null, finished: null });
      }
      noteRunningRecording(core.client, null);
    },
    /** Doesn't wait for the transcript of held sound any longer. */
    finishNow: () => store.getState().controller?.finishNow(),

    togglePause: () => togglePause(core),
    extendSilence: () => store.set({ silentMs: 0 }),
    extendHold() {
      store.set({ heldMs: 0 });
      store.getState().controller?.keepWaiting();
    },
    confirmPresence: () => core.watch.confirmPresence(),

    reportError: (error: string | null) => store.set({ error }),
    setStartPanelOpen: (isStartPanelOpen: boolean) => store.set({ isStartPanelOpen }),
    chooseMode: (mode: CaptureMode) => chooseCaptureMode(core, mode),
    /** Once more with the microphone, or not at all. */
    retryMicrophone: () => chooseCaptureMode(core, "pc-and-mic", true),
    connectSource: (kind: CaptureSourceKind) => connectSource(core, kind),
    retryConnection: (target?: CaptureTarget) => retryConnection(core, target),
    changeMicrophone: (change: Parameters<typeof changeMicrophone>[1]) => changeMicrophone(core, change),
    reconfigure: (patch: ReconfigurationPatch) => reconfiguration.queue(patch),
  };
}
