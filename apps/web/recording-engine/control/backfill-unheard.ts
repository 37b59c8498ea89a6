import type { LiveConnection } from "../connection/live-connection";
import { addBackfill } from "../continuity/backfill";
import { resumePointOf } from "../continuity/resume-point";
import { holdsSound } from "../pcm/holds-sound";
import { HEARD_MS, HOLD_MS } from "../pcm/pcm-frame-queue";
import type { Engine } from "../session/engine";

/**
 * For a connection that is gone and gets no successor now: what it had not understood waits for another one. Says
 * whether all of that is still there.
 */
export function backfillUnheard(engine: Engine, connection: LiveConnection | null): boolean {
  const { queue } = engine;
  const point = connection && resumePointOf(connection, true);
  if (point !== null) queue.hold(HOLD_MS, HEARD_MS);
  const isWhole = point === null || queue.rewind(point);
  const frames = queue.holding ? queue.take() : [];
  if (frames.some(({ pcm }) => holdsSound(pcm))) addBackfill(engine, frames);
  return isWhole;
}
