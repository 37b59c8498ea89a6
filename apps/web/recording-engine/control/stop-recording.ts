import { releaseCapture } from "../connection/capture-tap";
import { recognitionLagMs } from "../connection/live-connection";
import { backfillHeldSound, cancelAllBackfill, drainBackfillAtStop } from "../continuity/backfill";
import { backfillLeftMs } from "../continuity/backfill-job";
import type { Engine } from "../session/engine";
import { askTwice } from "../session/failures";
import { finishConnection } from "./finish-connection";
import { endPauseWindow } from "./pause-window";

const WORTH_TELLING_MS = 10_000;
const REPORT_MS = 1000;

/** Sound that has no transcript yet. */
function outstandingAudioMs(engine: Engine): number {
  const { queue, route, token } = engine;
  const live = engine.finishing ?? (route?.token === token ? route : null);
  return (
    engine.backfills.reduce((sum, job) => sum + backfillLeftMs(job), 0) +
    (queue.holding ? queue.backlogMs : 0) +
    (live ? recognitionLagMs(live) : 0)
  );
}

/** Lets everything that was said arrive, then gives the recording back. After a failure it can be asked again. */
export function createStop(engine: Engine, stopTimers: () => void) {
  let finished: Promise<void> | null = null;

  async function finish(): Promise<void> {
    const { lifecycle } = engine;
    const isUnconnected = lifecycle === "reconnecting" || lifecycle === "connecting";
    engine.isStopping = true;
    if (engine.captureEndMs > 0 && (isUnconnected || lifecycle === "interrupted"))
      engine.captureEndMs = Math.max(engine.captureEndMs, Math.round(engine.session.now()));
    engine.segments.stopTimer();
    const isHeld = lifecycle === "reconnecting" && backfillHeldSound(engine);
    if (isUnconnected) engine.queue.clear();
    releaseCapture(engine);
    engine.lease.post("saving").catch(() => {});
    if (isUnconnected) {
      engine.token += 1;
      engine.ending.abort();
      if (!isHeld) engine.markIncomplete();
    } else await engine.operation?.done.catch(() => {});
    endPauseWindow(engine);
    await finishConnection(engine);
  }

  return async ({ acceptIncomplete = false } = {}): Promise<void> => {
    // Whoever stops again has waited before, and may want to do without what is left.
    const endReports = reportOutstanding(engine, finished ? 0 : WORTH_TELLING_MS);
    finished ??= finish();
    await finished;
    await drainBackfillAtStop(engine);
    endReports();
    engine.enter("stopped");
    await askTwice(engine.segments.saveAll);
    if (engine.backfills.some(({ isRefused }) => !isRefused)) throw new Error("transcript_save_failed");
    if (engine.backfills.length) {
      // Only once the service is there: before, a repeated stop may still bring the words.
      await engine.lease.post("saving");
      engine.markIncomplete();
    }
    await askTwice(() => engine.lease.post("stop"));
    stopTimers();
    engine.segments.close();
    cancelAllBackfill(engine);
    engine.draft.stop();
    if (engine.isIncomplete && !acceptIncomplete) throw new Error("transcript_incomplete");
  };
}

/** `fromMs`: how much is worth telling. */
function reportOutstanding(engine: Engine, fromMs: number): () => void {
  const { onFinishing } = engine.handlers;
  const isBehind = engine.backfills.length > 0 || engine.queue.holding || engine.isCatchingUp;
  if (!isBehind || outstandingAudioMs(engine) <= fromMs) return () => {};
  const report = () => onFinishing?.(outstandingAudioMs(engine));
  const timer = setInterval(report, REPORT_MS);
  report();
  return () => {
    clearInterval(timer);
    onFinishing?.(null);
  };
}

/** The member has waited long enough for the transcript of held sound. */
export function finishNow(engine: Engine): void {
  if (!engine.isStopping || engine.finishesNow) return;
  engine.finishesNow = true;
  engine.finishing?.client.abort();
}
