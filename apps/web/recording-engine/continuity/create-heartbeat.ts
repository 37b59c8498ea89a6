import { SignInPendingError } from "../../service/local-api-error";
import type { Engine } from "../engine";
import { isRefusal } from "../session/failures";
import { giveUpRecording } from "./give-up-recording";

const LAST_WORDS_MS = 3000;
/** Of its own ticks: a page that was held up for a while takes no late answer for a lost one. */
const PATIENCE = 2;

/** Keeps the recording for this page, and notices when the service can't be reached. */
export function createHeartbeat(engine: Engine): () => Promise<void> {
  const { events, lease, pauseWindow, phase, route } = engine;
  /** How often the live connection had said something by the last tick, and for how many it has said nothing since. */
  let unanswered: { epoch: number; answers: number | undefined; silentTicks: number } | null = null;
  /** Others have taken the recording, and this page was stopped. */
  let isDismissed = false;
  const isPaused = () => phase.is("pausing", "paused");

  /** Some networks swallow everything without an error. A service that is only slow still sends words. */
  function noticeSilence(): void {
    if (!unanswered || !phase.isUndisturbed || unanswered.epoch !== lease.epoch) return;
    const answers = route.live?.answers;
    unanswered.silentTicks = answers === unanswered.answers ? unanswered.silentTicks + 1 : 0;
    unanswered.answers = answers;
    if (unanswered.silentTicks === PATIENCE) events.connectionLost();
  }

  return async () => {
    if (unanswered) return noticeSilence();
    // The service has been told, or would be told first of all.
    if (isDismissed || phase.is("interrupted", "asleep", "reconnecting")) return;
    if (lease.hasLapsed() && !phase.isOver) {
      if (!isPaused()) return events.connectionLost();
      // Nothing is being said: who resumes finds out whether the service is there. It won't be by this connection.
      if (phase.is("paused")) void pauseWindow.close();
    }
    const { epoch } = lease;
    unanswered = { epoch, answers: route.live?.answers, silentTicks: 0 };
    try {
      await lease.beat();
    } catch (error) {
      isDismissed = phase.isOver && isRefusal(error);
      // Speech is recognised without a session: the words go on, and wait here until the member has signed in again.
      if (error instanceof SignInPendingError) lease.extend();
      else if (isPaused()) {
        if (isRefusal(error)) giveUpRecording(engine, "recording_interrupted", error);
      }
      // There is another connection by now, and the service has answered since.
      else if (epoch === lease.epoch) {
        // Others have the recording now. The last words of this page are still on their way.
        if (isRefusal(error) && phase.isUndisturbed)
          await route.live?.client.disconnect(LAST_WORDS_MS).catch(() => {});
        events.connectionLost();
      }
    } finally {
      unanswered = null;
    }
  };
}
