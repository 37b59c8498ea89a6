import { askAgain } from "../../service/ask-again";
import { resumePointOf } from "../connection/resume-point";
import { CAUGHT_UP_LAG_MS } from "../connection/route";
import type { Engine } from "../engine";
import { HEARD_MS, HOLD_MS } from "../pcm/pcm-frame-queue";
import { isRefusal } from "../session/failures";
import { retryDelay } from "../session/retry-delay";
import { splitHeldSound } from "./catch-up";
import { claimRecorder } from "./claim-recorder";
import { giveUpRecording } from "./give-up-recording";
import { inBackground } from "./in-background";

const LONGEST_RETRY_MS = 10_000;
/** So long without a piece of sound, the computer has slept. */
const SLEEP_MS = 5000;
/** Less than this goes to the new connection, before what is being said. */
const SPLIT_OUTAGE_MS = 5000;
const SPLIT_HELD_MS = 20_000;

/** Tries until there is a connection again, and keeps what is said meanwhile. */
export function reconnectRecognition(engine: Engine): void {
  const { handlers, lease, phase, tap } = engine;
  if (!phase.isUndisturbed) return;
  const hasSlept = lease.hasLapsed() && tap.silentMs() >= SLEEP_MS;
  void phase.run("reconnecting", async () => {
    const { signal } = phase;
    const outageStart = engine.clock.now();
    handlers.onError(hasSlept ? "recording_lease_reconnecting" : "recognition_reconnecting");
    holdSound(engine, hasSlept);
    const refusal = await reconnect(engine, signal, outageStart);
    if (refusal)
      giveUpRecording(engine, hasSlept ? "recording_lease_expired" : "recognition_interrupted", refusal);
  });
}

/** From the last understood word on. */
function holdSound(engine: Engine, hasSlept: boolean): void {
  const { queue, reportHeld, route, segments, sources, tap, words } = engine;
  const resumePoint = route.live && resumePointOf(route.live, true);
  words.clearDrafts();
  reportHeld("holding");
  if (hasSlept) {
    segments.markIncomplete();
    if (sources.stream) tap.open();
  }
  route.replace(null);
  queue.hold(HOLD_MS, HEARD_MS);
  if (resumePoint !== null && !queue.rewind(resumePoint)) segments.markIncomplete();
}

/** Answers with the refusal that ends it, or null. */
async function reconnect(engine: Engine, signal: AbortSignal, outageStart: number): Promise<unknown> {
  const { lease, openConnection, queue, renewals, route, sources } = engine;
  const claim = (signal: AbortSignal) =>
    claimRecorder(engine, signal, { reason: "reconnect_held", replay_ms: Math.round(queue.backlogMs) });
  for (let attempt = 0; ; attempt++) {
    try {
      await askAgain(() => lease.post("interrupt"), signal);
      if (signal.aborted) return null;
      await sources.open();
      route.replace(await openConnection({ claim, action: () => "recording", signal }));
      renewals.opened(null);
      goOnWithHeldSound(engine, outageStart);
      return null;
    } catch (error) {
      if (signal.aborted) return null;
      if (isRefusal(error)) return error;
    }
    await untilRetry(signal, retryDelay(attempt, LONGEST_RETRY_MS));
    if (signal.aborted) return null;
  }
}

function goOnWithHeldSound(engine: Engine, outageStart: number): void {
  const { clock, phase, queue, reportHeld, route } = engine;
  const heldMs = queue.backlogMs;
  phase.enter("recording");
  reportHeld(heldMs > CAUGHT_UP_LAG_MS ? "catching-up" : null);
  if (clock.now() - outageStart >= SPLIT_OUTAGE_MS || heldMs > SPLIT_HELD_MS)
    void inBackground(engine, () => splitHeldSound(engine));
  else route.pump();
}

/** Ends early when the network is back. */
function untilRetry(signal: AbortSignal, ms: number): Promise<void> {
  return new Promise((resolve) => {
    const done = () => {
      clearTimeout(timer);
      window.removeEventListener("online", done);
      signal.removeEventListener("abort", done);
      resolve();
    };
    const timer = setTimeout(done, ms);
    window.addEventListener("online", done);
    signal.addEventListener("abort", done);
  });
}
