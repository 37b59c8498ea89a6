import type { RenewalReason } from "@rurove/api-client/resources/recording";
import type { LiveConnection } from "../connection/live-connection";
import type { RenewalCause } from "../connection/renewal-scheduler";
import { resumePointOf } from "../connection/resume-point";
import type { Engine } from "../engine";
import { HEARD_MS, HOLD_MS } from "../pcm/pcm-frame-queue";
import { withinTime } from "../session/within-time";
import { claimRecorder } from "./claim-recorder";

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
  const { lease, openConnection, phase, queue, renewals, route, segments, settings } = engine;
  const old = route.live;
  if (!old) throw new Error("capture_stopped");
  phase.enter("switching");
  const { signal } = phase;
  const { isTranslating } = settings;
  const holdsHere = !queue.holding;
  // While it catches up, a pause between two sentences is none in the sound that is just being sent.
  const listensAgain = relisten || !holdsHere;
  if (holdsHere) queue.hold(HOLD_MS, HEARD_MS);
  queue.overflowed = false;

  const reason: RenewalReason | undefined = cause && `renew_${cause}`;
  const claim = (wanted: AbortSignal) => {
    const from = listensAgain ? resumePointOf(old, false) : null;
    const replay_ms = Math.round(queue.waitingMs(from ?? undefined));
    return claimRecorder(engine, wanted, reason && { reason, replay_ms });
  };
  const open = async (tooLate?: AbortSignal): Promise<LiveConnection> => {
    await lease.post("pause");
    const next = await openConnection({
      claim,
      action: () => "recording",
      signal: tooLate ? AbortSignal.any([signal, tooLate]) : signal,
      isRenewed: reason !== undefined,
    });
    if (!queue.overflowed) return next;
    next.end();
    throw new Error("recognition_interrupted");
  };

  let next: LiveConnection;
  try {
    next = await (keep ? withinTime(open, OPENING_MS, "recognition_interrupted") : open());
  } catch (error) {
    const canGoOn =
      keep &&
      !signal.aborted &&
      old.client.open &&
      !queue.overflowed &&
      isTranslating === settings.isTranslating;
    if (!canGoOn) throw error;
    if (holdsHere) queue.release();
    phase.enter("preparing");
    route.pump();
    // A connection that looks open may be one that nothing comes through any more.
    await withinTime(() => lease.post("recording"), OPENING_MS, "recognition_interrupted");
    return;
  }

  const isFinished = await finishOld(old, listensAgain);
  if (signal.aborted) next.end();
  signal.throwIfAborted();
  const point = resumePointOf(old, false);
  if (!isFinished && point !== null && !queue.rewind(point)) segments.markIncomplete();
  route.replace(next);
  renewals.opened(cause ?? null);
}

/** Whether its last words have come. In any case it is gone afterwards. */
async function finishOld({ client }: LiveConnection, relisten: boolean): Promise<boolean> {
  try {
    if (relisten || !client.open) return false;
    await client.disconnect(OLD_FINISH_MS);
    return true;
  } catch {
    return false;
  } finally {
    client.abort();
  }
}
