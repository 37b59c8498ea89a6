import type { Engine } from "../session/engine";
import { recognitionLagMs } from "./live-connection";

const FRAME_BUDGET = 8;
/** Held sound goes no faster than the service can take it. */
export const MAX_BUFFERED_BYTES = 128_000;
export const MAX_LAG_MS = 20_000;

interface Pumping {
  budget?: number;
  /** However far the service is behind. */
  forced?: boolean;
}

/** Sends what waits in the queue, some frames at a time. Answers whether anything went out. */
export function pumpQueuedFrames(
  engine: Engine,
  { budget = FRAME_BUDGET, forced = false }: Pumping = {},
): boolean {
  const { route, queue } = engine;
  if (!route || engine.isRenewing || engine.wantsBackfill || route.token !== engine.token) return false;
  let sent = 0;
  for (let frame = queue.next; frame && sent < budget; frame = queue.next) {
    if (queue.holding) {
      if (route.client.bufferedBytes > MAX_BUFFERED_BYTES) break;
      if (!forced && recognitionLagMs(route) > MAX_LAG_MS) break;
    }
    if (!route.client.sendAudio(frame.pcm)) break;
    route.clock.append(frame.samples, frame.startMs);
    queue.sent();
    sent += 1;
  }
  if (queue.holding && !queue.next) {
    queue.release();
    engine.hasRefusedFrames = false;
    if (engine.backfills.length === 0) engine.reportHeld(null);
  }
  return sent > 0;
}
