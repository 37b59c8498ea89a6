import { type BlockingMicCode, isBlockingMicError } from "../../recording-engine/capture/capture-errors";
import {
  type CaptureMode,
  type CaptureSourceKind,
  usesMicrophone,
} from "../../recording-engine/capture/capture-mode";
import type { MicOptions } from "../../recording-engine/capture/capture-session";
import { saveCaptureMode, saveMicDevice, saveMicProcessing } from "./capture-preferences";
import { type CaptureTarget, isHeld, type LiveState } from "./live-state";
import { engineErrorCode, followSources, type RecorderCore } from "./recorder-core";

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
  saveMicDevice(null);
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
  isStrict = false,
): Promise<boolean | BlockingMicCode> {
  const { store, capture } = core;
  store.set({ isConnectingMic: usesMicrophone(mode) });
  const takesLess = mode === "pc-and-mic" && !isStrict;
  const outcome = await (takesLess
    ? capture.prepareOnline(micOptions(core))
    : capture.prepare(mode, micOptions(core)));
  store.set({ isConnectingMic: false, lastFailedTarget: outcome === false ? { mode } : null });
  if (outcome !== false) followPreparedSources(core);
  if (isBlockingMicError(outcome))
    store.set({ mode: "pc-only", isMicWanted: true, micFallback: outcome, isStartPanelOpen: true });
  return outcome;
}

function followPreparedSources(core: RecorderCore): void {
  const { session } = core.capture.current;
  if (session) followSources(core, session);
}

/** What is recorded, before the start or while it goes on. Answers like `prepareCapture`; undefined: not now. */
export async function chooseCaptureMode(
  core: RecorderCore,
  mode: CaptureMode,
  isFromFallback = false,
): Promise<boolean | BlockingMicCode | undefined> {
  const { store } = core;
  const state = store.getState();
  if ((mode === state.mode && !state.isMicWanted) || !canChangeSources(core)) return undefined;
  if (state.phase === "recording") return switchMode(core, mode);

  const isStrict = mode === "pc-and-mic" && (isFromFallback || state.isMicWanted);
  store.set({ isSwitchingSource: true, micFallback: isFromFallback ? state.micFallback : null });
  const outcome = await prepareCapture(core, mode, isStrict);
  if (outcome === true) adopt(core, mode);
  else if (outcome !== false) saveCaptureMode(mode);
  store.set({ isSwitchingSource: false });
  if (isFromFallback && typeof outcome === "boolean") store.set({ micFallback: null });
  return outcome;
}

async function switchMode(core: RecorderCore, mode: CaptureMode): Promise<boolean> {
  const { store, tell } = core;
  store.set({ isSwitchingSource: true });
  try {
    await store.getState().controller?.setMode(mode);
    adopt(core, mode);
    tell({ text: "sourceSwitched" });
    return true;
  } catch (error) {
    tellFailedSwitch(core, error, { mode });
    return false;
  } finally {
    store.set({ isSwitchingSource: false });
  }
}

function adopt({ store }: RecorderCore, mode: CaptureMode): void {
  store.set({ mode, isMicWanted: false });
  saveCaptureMode(mode);
}

/** Opens one source that is missing. */
export async function connectSource(
  core: RecorderCore,
  kind: CaptureSourceKind,
): Promise<boolean | undefined> {
  const { store, capture } = core;
  if (!canChangeSources(core)) return undefined;
  const { controller, mode } = store.getState();
  store.set({ isSwitchingSource: true, isConnectingMic: kind === "mic" });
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
    tellFailedSwitch(core, error, { kind });
    return false;
  } finally {
    store.set({ isSwitchingSource: false, isConnectingMic: false });
  }
}

/** One change at a time, and none while nothing is recorded: there would be nothing to hear whether it worked. */
function canChangeSources({ store, capture }: RecorderCore): boolean {
  const state = store.getState();
  const isChanging = state.isSwitchingSource || state.isStarting || state.isReconfiguring || state.isToggling;
  return !isChanging && !capture.getState().busy && !isHeld(state);
}

/**
 * Whoever plugs the microphone in again wants to be heard. Without one nothing is said: this is tried whenever there
 * might be one.
 */
export async function takeMicrophoneBack(core: RecorderCore): Promise<void> {
  const { phase, controller, mode, connectionStatus } = core.store.getState();
  const isMissing = phase === "recording" && usesMicrophone(mode) && !connectionStatus.mic;
  if (!controller || !isMissing || !canChangeSources(core)) return;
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
  if (core.store.getState().phase === "recording" || mode !== core.store.getState().mode)
    return chooseCaptureMode(core, mode);
  if (!canChangeSources(core)) return undefined;
  core.store.set({ isSwitchingSource: true });
  const outcome = await prepareCapture(core, mode);
  core.store.set({ isSwitchingSource: false });
  return outcome;
}

function failedTarget({ store, capture }: RecorderCore): CaptureTarget {
  const { mode, isMicWanted, lastFailedTarget } = store.getState();
  const wasInterrupted = INTERRUPTIONS.includes(capture.getState().error ?? "");
  return (!wasInterrupted && lastFailedTarget) || { mode: isMicWanted ? "pc-and-mic" : mode };
}

const tellFailedSwitch = ({ tell }: RecorderCore, error: unknown, retry: CaptureTarget) =>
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
  if (change.micProcessing) saveMicProcessing(micProcessing);
  if (change.micDeviceId !== undefined && !isMissing) saveMicDevice(micDeviceId);
}
