import { askAgain } from "../../service/ask-again";
import type { Engine } from "../engine";
import { HEARD_MS, HOLD_MS } from "../pcm/pcm-frame-queue";
import { isOutOfReach } from "../session/failures";

/** So much sound without words is worth telling, and so is a wait of this length, whatever it is for. */
const WORTH_TELLING_MS = 10_000;
const REPORT_MS = 1000;

/**
 * Lets everything that was said arrive, then gives the recording back. After a failure it can be asked again. What is
 * left in the middle of that stays as it is, for whoever goes on with it.
 */
export function createStop(engine: Engine, stopTimers: () => void, isLeft: () => boolean) {
  const { backfill, lease, phase, savedSound, segments, words } = engine;
  let finished: Promise<void> | null = null;

  return async ({ acceptIncomplete = false } = {}): Promise<void> => {
    // Whoever stops again has waited before, and may want to do without what is left.
    const endReports = reportOutstanding(engine, finished ? 0 : WORTH_TELLING_MS);
    finished ??= finish(engine);
    await finished;
    // As long as the service answers, its speech recognition will, too. Without a network the page knows when to ask again.
    const refusal = await backfill.drain((failure) => !isOutOfReach(failure));
    endReports();
    if (isLeft()) throw new Error("capture_stopped");
    phase.enter("stopped");
    await askAgain(segments.saveAll);
    if (isLeft()) throw new Error("capture_stopped");
    if (!backfill.isEmpty && !refusal) throw new Error("transcript_save_failed");
    if (!backfill.isEmpty) {
      // Only once the service is there: before, a repeated stop may still bring the words.
      await lease.post("saving");
      segments.markIncomplete();
    }
    await askAgain(() => lease.post("stop"));
    stopTimers();
    segments.close();
    backfill.cancelAll();
    savedSound.forgetForWords();
    words.stopSharing();
    if (segments.isIncomplete && !acceptIncomplete) throw new Error("transcript_incomplete");
  };
}

/** What was said reaches the live connection, or is put aside for another one. */
async function finish(engine: Engine): Promise<void> {
  const { lease, pauseWindow, phase, queue, route, savedSound, segments, sources, tap } = engine;
  if (phase.is("connecting")) {
    queue.hold(HOLD_MS, HEARD_MS);
    tap.keepAhead();
  }
  const isUnconnected = phase.is("reconnecting", "connecting");
  const isHeld = isUnconnected && queue.next !== undefined;
  if (isUnconnected || phase.is("interrupted", "asleep")) tap.extend();
  phase.enter("stopping");
  savedSound.note({ isStopped: true });
  segments.stopTimer();
  // No live connection will come any more, also not for what was said before the last pause.
  const isWhole = !isUnconnected || route.giveUp();
  tap.close();
  sources.release();
  lease.post("saving").catch(() => {});
  if (!isUnconnected) await phase.workDone();
  else if (!isHeld || !isWhole) segments.markIncomplete();
  pauseWindow.end();
  await route.finish();
}

/** Sound that has no transcript yet. */
const outstandingMs = ({ backfill, queue, route }: Engine): number =>
  backfill.leftMs() + (queue.holding ? queue.backlogMs : 0) + (route.live?.lagMs() ?? 0);

/** `fromMs`: how much is worth telling at once. */
function reportOutstanding(engine: Engine, fromMs: number): () => void {
  const { backfill, clock, queue, route } = engine;
  const { onFinishing } = engine.handlers;
  const isBehind = !backfill.isEmpty || queue.holding || route.isCatchingUp;
  let isTold = isBehind && outstandingMs(engine) > fromMs;
  const since = clock.now();
  const report = () => {
    isTold ||= !backfill.isEmpty && clock.now() - since >= WORTH_TELLING_MS;
    if (isTold) onFinishing?.(outstandingMs(engine));
  };
  const timer = setInterval(report, REPORT_MS);
  report();
  return () => {
    clearInterval(timer);
    if (isTold) onFinishing?.(null);
  };
}
