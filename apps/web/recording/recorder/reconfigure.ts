import type { ReconfigurationPatch } from "../../recording-engine/live-recording";
import { isResumable } from "../../recording-parts/controls/is-resumable";
import { during, engineErrorCode, type RecorderCore } from "./recorder-core";

/** Each change costs some seconds of recognition: those that come in one go are applied together. */
const QUIET_MS = 600;

/** Applies new languages and a new background to the running recording. */
export function createReconfiguration(core: RecorderCore) {
  const { store, tell } = core;
  let pending: ReconfigurationPatch = {};
  let timer: ReturnType<typeof setTimeout> | undefined;
  let running = Promise.resolve();

  async function apply(): Promise<void> {
    const patch = pending;
    pending = {};
    const { phase, controller } = store.getState();
    if (phase !== "recording" || !controller) return;
    await during(core, ["reconfiguring"], async () => {
      try {
        await controller.reconfigure(patch);
        tell({ text: isResumable(store.getState().lifecycle) ? "appliedOnResume" : "applied" });
      } catch (error) {
        tell({ text: "applyFailed", failure: { code: engineErrorCode(error) } });
      }
    });
  }

  return {
    queue(patch: ReconfigurationPatch): void {
      if (store.getState().phase !== "recording") return;
      pending = { ...pending, ...patch };
      clearTimeout(timer);
      timer = setTimeout(() => {
        running = running.then(apply);
      }, QUIET_MS);
    },
    cancel: () => clearTimeout(timer),
  };
}
