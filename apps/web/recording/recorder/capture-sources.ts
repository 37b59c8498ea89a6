import { storeChoice } from "../../lib/stored-choice";
import { type BlockingMicCode, isBlockingMicError } from "../../recording-engine/capture/capture-errors";
import {
  type CaptureMode,
  type CaptureSourceKind,
  usesMicrophone,
  usesSystemAudio,
} from "../../recording-engine/capture/capture-mode";
import type { CaptureOptions, MicOptions } from "../../recording-engine/capture/capture-session";
import { storedCaptureMode, storedMicDevice, storedMicProcessing } from "./capture-preferences";
import { type CaptureTarget, heardMode, type LiveState, type Task } from "./live-state";
import { during, engineErrorCode, followSources, type RecorderCore } from "./recorder-core";
import { canChangeSources } from "./what-can-be-done";

const CONNECTED = {
  "pc-and-mic": "audioConnected_pcMic",
  "mic-only": "audioConnected_mic",
  "pc-only": "audioConnected_pc",
  mic: "audioConnected_mic",
  display: "audioConnected_pc",
} as const;

/** The sources came to an end by themselves: what has to be opened again is all of them. */
const INTERRUPTIONS = ["display_ended", "mic_ended", "source_mute", "audio_suspended"];

/** The chosen microphone is gone, and the system's own was taken instead. */
export function forgetMicDevice({ store, tell }: RecorderCore): void {
  store.set({ micDeviceId: null });
  storeChoice(storedMicDevice, null);
  tell({ text: "micFellBackToDefault" });
}

const micOptions = (core: RecorderCore): MicOptions => {
  const { micDeviceId, micProcessing } = core.store.getState();
  return { micDeviceId, micProcessing, onMicDeviceMissing: () => forgetMicDevice(core) };
};

/**
 * Opens the sources before the start. Without any microphone an online meeting can still be heard: then the answer is
 * the reason, and the member decides. `isStrict` asks for both or nothing.
 */
export async function prepareCapture(
  core: RecorderCore,
  mode: CaptureMode,
  { isStrict = false, onHeard }: Pick<CaptureOptions, "onHeard"> & { isStrict?: boolean } = {},
): Promise<boolean | BlockingMicCode> {
  const { store, capture } = core;
  const takesLess = mode === "pc-and-mic" && !isStrict;
  const options = { ...micOptions(core), onHeard };
  const outcome = await during(core, usesMicrophone(mode) ? ["connecting-mic"] : [], () =>
    takesLess ? capture.prepareOnline(options) : capture.prepare(mode, options),
  );
  store.set({ lastFailedTarget: outcome === false ? { mode } : null });
  if (outcome !== false) followPreparedSources(core);
  if (isBlockingMicError(outcome))
    store.set({ mode: "pc-only", isMicWanted: true, micFallback: outcome, isStartPanelOpen: true });
  return outcome;
}

function followPreparedSources(core: RecorderCore): void {
  const { session } = core.capture.current;
  if (session) followSources(core, session);
}

/** Before the start, also the kind that was chosen last time still has to be connected. */
const lacksSources = ({ phase, mode, connectionStatus }: LiveState): boolean =>
  phase === "setup" &&
  ((usesMicrophone(mode) && !connectionStatus.mic) || (usesSystemAudio(mode) && !connectionStatus.display));

/** What is recorded, before the start or while it goes on. Answers like `prepareCapture`; undefined: not now. */
export async function chooseCaptureMode(
  core: RecorderCore,
  mode: CaptureMode,
  isFromFallback = false,
): Promise<boolean | BlockingMicCode | undefined> {
  const { store } = core;
  const state = store.getState();
  const isHeard = mode === state.mode && !state.isMicWanted && !lacksSources(state);
  if (isHeard || !canChangeSources(state)) return undefined;
  store.set({ wantedMode: mode });
  try {
    if (state.phase === "recording") return await switchMode(core, mode);
    const isStrict = mode === "pc-and-mic" && (isFromFallback || state.isMicWanted);
    return await prepareMode(core, mode, { isStrict, isFromFallback });
  } finally {
    store.set({ wantedMode: null });
  }
}

function prepareMode(
  core: RecorderCore,
  mode: CaptureMode,
  { isStrict, isFromFallback }: { isStrict: boolean; isFromFallback: boolean },
): Promise<boolean | BlockingMicCode> {
  const { store } = core;
  if (!isFromFallback) store.set({ micFallback: null });
  return during(core, ["switching-source"], async () => {
    const outcome = await prepareCapture(core, mode, { isStrict });
    if (outcome === true) adopt(core, mode);
    else if (outcome !== false) storeChoice(storedCaptureMode, mode);
    if (isFromFallback && typeof outcome === "boolean") store.set({ micFallback: null });
    return outcome;
  });
}

const switchMode = (core: RecorderCore, mode: CaptureMode): Promise<boolean> =>
  during(core, ["switching-source"], async () => {
    try {
      await core.store.getState().controller?.setMode(mode);
      adopt(core, mode);
      core.tell({ text: "sourceSwitched" });
      return true;
    } catch (error) {
      tellFailedSwitch(core, error, { mode });
      return false;
    }
  });

function adopt({ store }: RecorderCore, mode: CaptureMode): void {
  store.set({ mode, isMicWanted: false });
  storeChoice(storedCaptureMode, mode);
}

/** Opens one source that is missing. */
export async function connectSource(
  core: RecorderCore,
  kind: CaptureSourceKind,
): Promise<boolean | undefined> {
  const { store, capture } = core;
  if (!canChangeSources(store.getState())) return undefined;
  const { controller, mode } = store.getState();
  const tasks: readonly Task[] =
    kind === "mic" ? ["switching-source", "connecting-mic"] : ["switching-source"];
  return during(core, tasks, async () => {
    try {
      if (controller) {
        await controller.connectSource(kind);
        return true;
      }
      const isConnected = await capture.connectSource(kind, mode, micOptions(core));
      store.set({ lastFailedTarget: isConnected ? null : { kind } });
      if (isConnected) followPreparedSources(core);
      return isConnected;
    } catch (error) {
      // Where the notice about it has a button, one is enough.
      tellFailedSwitch(core, error, heardMode(store.getState()) === mode ? { kind } : undefined);
      return false;
    }
  });
}

/**
 * Whoever plugs the microphone in again wants to be heard. Without one nothing is said: this is tried whenever there
 * might be one.
 */
export async function takeMicrophoneBack(core: RecorderCore): Promise<void> {
  const state = core.store.getState();
  const { phase, controller, mode, connectionStatus } = state;
  const isMissing = phase === "recording" && usesMicrophone(mode) && !connectionStatus.mic;
  if (!controller || !isMissing || !canChangeSources(state)) return;
  try {
    await controller.connectSource("mic");
  } catch {
    return;
  }
  core.tell({ text: CONNECTED.mic });
}

/** Tries again what failed last. */
export async function retryConnection(core: RecorderCore, target = failedTarget(core)): Promise<boolean> {
  if ("kind" in target) {
    if ((await connectSource(core, target.kind)) !== true) return false;
    core.tell({ text: CONNECTED[target.kind] });
    return true;
  }
  if ((await reopen(core, target.mode)) !== true) return false;
  // While it records, the switch has been told.
  if (core.store.getState().phase === "setup") core.tell({ text: CONNECTED[target.mode] });
  return true;
}

/** Also when the mode is the one that is chosen already: its sources are not open. */
async function reopen(core: RecorderCore, mode: CaptureMode) {
  const state = core.store.getState();
  if (state.phase === "recording" || mode !== state.mode) return chooseCaptureMode(core, mode);
  if (!canChangeSources(state)) return undefined;
  return during(core, ["switching-source"], () => prepareCapture(core, mode));
}

function failedTarget({ store, capture }: RecorderCore): CaptureTarget {
  const { mode, isMicWanted, lastFailedTarget } = store.getState();
  const wasInterrupted = INTERRUPTIONS.includes(capture.getState().error ?? "");
  return (!wasInterrupted && lastFailedTarget) || { mode: isMicWanted ? "pc-and-mic" : mode };
}

const tellFailedSwitch = ({ tell }: RecorderCore, error: unknown, retry?: CaptureTarget) =>
  tell({ text: "sourceSwitchFailed", failure: { code: engineErrorCode(error) }, retry });

/** Another microphone, or other treatment of its sound. A choice that can't be had is not remembered. */
export async function changeMicrophone(
  core: RecorderCore,
  change: Partial<Pick<LiveState, "micDeviceId" | "micProcessing">>,
): Promise<void> {
  const { store, capture, tell } = core;
  const { controller, micDeviceId, micProcessing } = { ...store.getState(), ...change };
  let isMissing = false;
  const onMicDeviceMissing = () => {
    isMissing = true;
    forgetMicDevice(core);
  };
  try {
    await (controller ?? capture.current.session)?.setMic({ micDeviceId, micProcessing, onMicDeviceMissing });
  } catch (error) {
    tell({ text: "recordError", failure: { code: engineErrorCode(error) ?? "internal_error" } });
    return;
  }
  store.set({ micProcessing, micDeviceId: isMissing ? null : micDeviceId });
  if (change.micProcessing) storeChoice(storedMicProcessing, micProcessing);
  if (change.micDeviceId !== undefined && !isMissing) storeChoice(storedMicDevice, micDeviceId);
}
