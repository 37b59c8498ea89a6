import { SignInPendingError } from "../../service/local-api-error";
import type { Engine } from "../engine";
import { isRefusal } from "../session/failures";
import { giveUpRecording } from "./give-up-recording";

const LAST_WORDS_MS = 3000;

/** Keeps the recording for this page, and notices when the service can't be reached. */
export function createHeartbeat(engine: Engine): () => Promise<void> {
  const { events, lease, pauseWindow, phase, route } = engine;
  let isSending = false;
  const isPaused = () => phase.is("pausing", "paused");

  return async () => {
    // The service has been told, or would be told first of all.
    if (isSending || phase.is("interrupted", "asleep", "reconnecting")) return;
    if (lease.hasLapsed() && !phase.isOver) {
      if (!isPaused()) return events.connectionLost();
      // Nothing is being said: who resumes finds out whether the service is there. It won't be by this connection.
      if (phase.is("paused")) void pauseWindow.close();
    }
    isSending = true;
    try {
      await lease.post("heartbeat");
    } catch (error) {
      // Speech is recognised without a session: the words go on, and wait here until the member has signed in again.
      if (error instanceof SignInPendingError) lease.extend();
      else if (isPaused()) {
        if (isRefusal(error)) giveUpRecording(engine, "recording_interrupted", error);
      } else {
        // Others have the recording now. The last words of this page are still on their way.
        if (isRefusal(error) && phase.isUndisturbed)
          await route.live?.client.disconnect(LAST_WORDS_MS).catch(() => {});
        events.connectionLost();
      }
    } finally {
      isSending = false;
    }
  };
}
