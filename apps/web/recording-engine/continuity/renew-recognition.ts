import type { RenewalReason } from "@rurove/api-client/resources/recording";
import { claimRecorder } from "../connection/claim-key";
import { abortConnection, createLiveConnection, type LiveConnection } from "../connection/live-connection";
import { connectBeside } from "../connection/open-recognition-stream";
import { pumpQueuedFrames } from "../connection/pump-queued-frames";
import { HEARD_MS, HOLD_MS } from "../pcm/pcm-frame-queue";
import type { Engine } from "../session/engine";
import { withinTime } from "../session/within-time";
import type { RenewalCause } from "./renewal-scheduler";
import { resumePointOf } from "./resume-point";

const OPENING_MS = 8000;
const OLD_FINISH_MS = 3000;

interface Renewal {
  /** Goes on with the old connection when there is no new one in time. */
  keep: boolean;
  cause?: RenewalCause;
  /** The old connection is not waited for: what it has not understood is sent again. */
  relisten?: boolean;
}

/** Replaces a connection that works badly, or was asked for something else, without losing a word. */
export async function renewRecognition(
  engine: Engine,
  { keep, cause, relisten = false }: Renewal,
): Promise<void> {
  const old = engine.route;
  const { queue, token } = engine;
  if (!old) throw new Error("capture_stopped");
  const isTranslating = engine.translation.mode !== "off";
  const holdsHere = !queue.holding;
  // While it catches up, a pause between two sentences is none in the sound that is just being sent.
  const listensAgain = relisten || !holdsHere;
  if (holdsHere) queue.hold(HOLD_MS, HEARD_MS);
  const reason: RenewalReason | undefined = cause && `renew_${cause}`;
  let next: LiveConnection | null = null;
  let isDropped = false;

  const check = () => {
    if (isDropped) throw new Error("capture_stopped");
    engine.assertCurrent(token);
  };
  const open = async () => {
    await engine.lease.post("pause");
    check();
    const from = listensAgain ? resumePointOf(old, false) : null;
    await claimRecorder(
      engine,
      reason && { reason, replay_ms: Math.round(queue.waitingMs(from ?? undefined)) },
    );
    check();
    next = createLiveConnection(engine, null, reason);
    await connectBeside(engine, next, check);
    await engine.lease.post("recording");
    check();
    return next;
  };

  engine.isRenewing = true;
  queue.overflowed = false;
  try {
    let renewed: LiveConnection;
    try {
      renewed = await (keep ? withinTime(open(), OPENING_MS, "recognition_interrupted") : open());
      check();
      if (queue.overflowed || renewed.hasFailed) throw new Error("recognition_interrupted");
    } catch (error) {
      isDropped = true;
      const canGoOn =
        keep &&
        !engine.isStopping &&
        engine.lifecycle === "recording" &&
        token === engine.token &&
        old.client.open &&
        !queue.overflowed &&
        isTranslating === (engine.translation.mode !== "off");
      if (!canGoOn) throw error;
      abortConnection(next);
      engine.isRenewing = false;
      if (holdsHere) queue.release();
      pumpQueuedFrames(engine);
      // A connection that looks open may be one that nothing comes through any more.
      await withinTime(engine.lease.post("recording"), OPENING_MS, "recognition_interrupted");
      engine.assertCurrent(token);
      if (!old.client.open) throw new Error("recognition_interrupted");
      return;
    }

    const isFinished = await finishOld(old, listensAgain);
    check();
    const point = resumePointOf(old, false);
    if (!isFinished && point !== null && !queue.rewind(point)) engine.markIncomplete();

    engine.token += 1;
    renewed.token = engine.token;
    renewed.openedAt = engine.clock.now();
    engine.connection = renewed;
    engine.route = renewed;
    engine.renewals.opened(cause ?? null);
    engine.isRenewing = false;
    if (!renewed.client.open) throw new Error("recognition_interrupted");
    pumpQueuedFrames(engine);
  } catch (error) {
    isDropped = true;
    if (next !== engine.connection) abortConnection(next);
    throw error;
  } finally {
    engine.isRenewing = false;
  }
}

/** Whether its last words have come. In any case it is gone afterwards. */
async function finishOld(old: LiveConnection, relisten: boolean): Promise<boolean> {
  old.isClosing = true;
  try {
    if (relisten || !old.client.open) return false;
    await old.client.disconnect(OLD_FINISH_MS);
    return true;
  } catch {
    return false;
  } finally {
    old.client.abort();
  }
}
