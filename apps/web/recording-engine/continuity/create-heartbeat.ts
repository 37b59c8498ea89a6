import { SignInPendingError } from "../../service/local-api-error";
import type { Engine } from "../engine";
import { isRefusal } from "../session/failures";
import { interruptRecording } from "./interrupt-recording";

const LAST_WORDS_MS = 3000;

/** Keeps the recording for this page, and notices when the service can't be reached. */
export function createHeartbeat(engine: Engine): () => Promise<void> {
  const { events, lease, phase, route } = engine;
  let isSending = false;

  const lost = (code: string) => {
    if (phase.is("pausing", "paused")) interruptRecording(engine, code);
    else events.connectionLost();
  };

  return async () => {
    // The service has been told, or would be told first of all.
    if (isSending || phase.is("interrupted", "asleep", "reconnecting")) return;
    if (lease.hasLapsed() && !phase.isOver) {
      lost("recording_lease_expired");
      return;
    }
    isSending = true;
    try {
      await lease.post("heartbeat");
    } catch (error) {
      // Speech is recognised without a session: the words go on, and wait here until the member has signed in again.
      if (error instanceof SignInPendingError) lease.extend();
      else {
        // Others have the recording now. The last words of this page are still on their way.
        if (isRefusal(error) && phase.isUndisturbed)
          await route.live?.client.disconnect(LAST_WORDS_MS).catch(() => {});
        lost("recording_server_unreachable");
      }
    } finally {
      isSending = false;
    }
  };
}
