import { ApiClientError } from "@rurove/api-client/create-client";
import { apiErrorCode, isSttGraceEndedError } from "../../lib/service-errors";
import { takeMicrophoneBack } from "./capture-sources";
import { isTransportBusy } from "./live-state";
import { engineErrorCode, type RecorderCore } from "./recorder-core";
import { explainConflict, stopRecording } from "./stop-recording";

/** Pauses what records and resumes what doesn't. Whether it worked is told by the engine's state. */
export async function togglePause(core: RecorderCore): Promise<void> {
  const { store } = core;
  const { phase, controller } = store.getState();
  if (phase !== "recording" || !controller || isTransportBusy(store.getState())) return;
  store.set({ isToggling: true });
  let isGraceOver = false;
  try {
    if (controller.lifecycle === "recording") await controller.pause();
    else {
      await controller.resume();
      store.set({ silentMs: 0 });
    }
  } catch (error) {
    isGraceOver = isSttGraceEndedError(error);
    if (!isGraceOver) await explainRefusal(core, error);
  } finally {
    store.set({ isToggling: false });
  }
  if (!isGraceOver) {
    // It may have been plugged in during the pause.
    if (controller.lifecycle === "recording") await takeMicrophoneBack(core);
    return;
  }
  store.set({ error: null });
  await stopRecording(core, "quota_grace");
}

async function explainRefusal(core: RecorderCore, error: unknown): Promise<void> {
  if (error instanceof ApiClientError && error.status === 409) return explainConflict(core);
  const code = error instanceof ApiClientError ? apiErrorCode(error) : engineErrorCode(error);
  if (code) core.store.set({ error: code });
}
