import { isPausable } from "../../recording-parts/controls/is-resumable";
import { refusalOf } from "../../service/refusal";
import { takeMicrophoneBack } from "./capture-sources";
import { failureCode } from "./failure-code";
import { during, type RecorderCore } from "./recorder-core";
import { explainConflict, stopRecording } from "./stop-recording";
import { canPauseOrResume, UNSEEN_MS } from "./what-can-be-done";

/** Pauses what records and resumes what doesn't. Whether it worked is told by the engine's state. */
export async function togglePause(core: RecorderCore): Promise<void> {
  const { store } = core;
  const { controller } = store.getState();
  if (!controller || !canPauseOrResume(store.getState())) return;
  const before = controller.lifecycle;
  let isGraceOver = false;
  await during(core, ["toggling"], async () => {
    try {
      const isFull = store.getState().heldAudio === "full";
      if (isPausable(controller.lifecycle) && !isFull) await controller.pause();
      else {
        await controller.resume();
        store.set({ silentMs: 0 });
      }
    } catch (error) {
      isGraceOver = refusalOf(error).kind === "graceOver";
      if (!isGraceOver) await explainRefusal(core, error);
    }
  });
  if (!isGraceOver) {
    // It may have been plugged in during the pause.
    if (controller.lifecycle === "recording") void takeMicrophoneBack(core);
    // The button does the opposite now.
    if (controller.lifecycle !== before)
      await during(core, ["toggled"], () => new Promise((resolve) => setTimeout(resolve, UNSEEN_MS)));
    return;
  }
  store.set({ error: null });
  await stopRecording(core, "quota_grace");
}

async function explainRefusal(core: RecorderCore, error: unknown): Promise<void> {
  if (refusalOf(error).kind === "conflict") return explainConflict(core);
  const code = failureCode(error);
  // Whoever has ended it meanwhile has said why.
  if (code && code !== "capture_stopped") core.store.set({ error: code });
}
