import { getRecordingState } from "@rurove/api-client/resources/recording";
import type { RecorderCore } from "./recorder-core";
import { stopRecording } from "./stop-recording";
import { canStop } from "./what-can-be-done";

const LOOK_MS = 10_000;

/**
 * A recording that was stopped without the network waits for it: nobody has to watch for the moment when the rest can be
 * saved. Answers with the way to stop.
 */
export function saveOnceReached(core: RecorderCore): () => void {
  let wasAway = false;

  const waits = () => {
    const { phase, saveFailure, controller } = core.store.getState();
    const isUnsaved = phase === "failed" && saveFailure?.of === "transcript" && controller !== null;
    return isUnsaved && canStop(core.store.getState());
  };

  async function look(): Promise<void> {
    if (!waits()) return;
    const { sessionId, stopReason } = core.store.getState();
    const isThere = await getRecordingState(core.client, sessionId).then(
      () => true,
      () => false,
    );
    // Where the service was there all the time, something else is wrong.
    if (isThere && wasAway && waits()) void stopRecording(core, stopReason);
    wasAway = !isThere;
  }

  const timer = setInterval(() => void look(), LOOK_MS);
  return () => clearInterval(timer);
}
