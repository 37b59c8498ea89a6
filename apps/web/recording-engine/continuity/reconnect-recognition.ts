import { ApiClientError, errorDetails } from "@rurove/api-client/create-client";
import { CAUGHT_UP_LAG_MS, detachPcmTap, restartTap } from "../connection/capture-tap";
import { abortConnection } from "../connection/live-connection";
import { openRecognitionStream } from "../connection/open-recognition-stream";
import { pumpQueuedFrames } from "../connection/pump-queued-frames";
import { HEARD_MS, HOLD_MS } from "../pcm/pcm-frame-queue";
import type { Engine } from "../session/engine";
import { isRefusal } from "../session/failures";
import { recheckAfterBackfill, startBackfill } from "./backfill";
import { resumePointOf } from "./resume-point";

const DELAYS_MS = [1000, 2000, 4000, 8000, 10_000];
/** Less than this goes to the new connection, before what is being said. */
const BACKFILL_OUTAGE_MS = 5000;
const BACKFILL_HELD_MS = 20_000;

/** Tries until there is a connection again, and keeps what is said meanwhile. `hasSlept`: nothing was captured. */
export function reconnectRecognition(engine: Engine, hasSlept = false): void {
  if (engine.operation || engine.isStopping || engine.lifecycle !== "recording") return;
  const { handlers, queue, route } = engine;
  const isHeld = engine.tap !== null && route !== null;
  const resumePoint = route && resumePointOf(route, true);
  const outageStart = engine.clock.now();

  engine.enter("reconnecting");
  engine.clearDrafts();
  engine.wantsBackfill = false;
  engine.reportHeld(isHeld ? "holding" : engine.backfills.length ? "catching-up" : null);
  if (!isHeld || hasSlept) engine.markIncomplete();
  handlers.onError(hasSlept ? "recording_lease_reconnecting" : "recognition_reconnecting");
  if (!isHeld) detachPcmTap(engine);
  else if (hasSlept) restartTap(engine);
  dropConnection(engine);
  if (isHeld) {
    queue.hold(HOLD_MS, HEARD_MS);
    if (resumePoint !== null && !queue.rewind(resumePoint)) engine.markIncomplete();
  }

  const givesUpWith = hasSlept ? "recording_lease_expired" : "recognition_interrupted";
  const attempts = async () => {
    const refusal = await reconnect(engine, outageStart);
    if (refusal) giveUp(engine, givesUpWith, refusal);
  };
  void engine.run(attempts).then(() => recheckAfterBackfill(engine));
}

/** Its last words are handed over, as those of the connection that is still the live one. */
function dropConnection(engine: Engine): void {
  abortConnection(engine.connection);
  engine.connection = null;
  engine.route = null;
  engine.token += 1;
}

/** Answers with the refusal that ends it, or null. */
async function reconnect(engine: Engine, outageStart: number): Promise<unknown> {
  const isOver = () => engine.lifecycle !== "reconnecting" || engine.isStopping;
  for (let attempt = 0; ; attempt++) {
    try {
      await engine.lease.post("interrupt");
      if (isOver()) return null;
      await openRecognitionStream(engine);
      if (engine.lifecycle === "reconnecting") continueWithHeldSound(engine, outageStart);
      await startBackfill(engine);
      return null;
    } catch (error) {
      dropConnection(engine);
      if (isRefusal(error)) return error;
      if (isOver()) return null;
    }
    await retryDelay(engine, DELAYS_MS[attempt] ?? (DELAYS_MS.at(-1) as number));
    if (isOver()) return null;
  }
}

function continueWithHeldSound(engine: Engine, outageStart: number): void {
  const heldMs = engine.queue.backlogMs;
  engine.enter("recording");
  engine.isCatchingUp = true;
  engine.wantsBackfill = engine.clock.now() - outageStart >= BACKFILL_OUTAGE_MS || heldMs > BACKFILL_HELD_MS;
  engine.reportHeld(heldMs > CAUGHT_UP_LAG_MS || engine.backfills.length ? "catching-up" : null);
  pumpQueuedFrames(engine);
}

function giveUp(engine: Engine, code: string, refusal: unknown): void {
  const { isStopping } = engine;
  if (!isStopping) engine.events.interrupt(code);
  const status = refusal instanceof ApiClientError ? refusal.status : null;
  if (status === 403 && errorDetails(refusal)?.message_key === "stt_minutes.grace_ended")
    engine.handlers.onError("stt_grace_ended");
  else if (status === 409 && !isStopping) engine.handlers.onError("recording_control_refused");
}

/** Ends early when the network is back. */
function retryDelay(engine: Engine, ms: number): Promise<void> {
  const { signal } = engine.ending;
  return new Promise((resolve) => {
    const done = () => {
      clearTimeout(timer);
      window.removeEventListener("online", done);
      signal.removeEventListener("abort", done);
      resolve();
    };
    const timer = setTimeout(done, ms);
    engine.retryNow = done;
    window.addEventListener("online", done);
    signal.addEventListener("abort", done);
  });
}
