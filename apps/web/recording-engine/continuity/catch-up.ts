import type { Engine } from "../engine";
import { inBackground } from "./in-background";

/** Gives the sound that was held a connection of its own, so that the live transcript is live again at once. */
export async function splitHeldSound({ backfill, phase, queue, quiet, reportHeld }: Engine): Promise<void> {
  phase.enter("switching");
  const { signal } = phase;
  const opened = backfill.isEmpty ? await backfill.openAhead(queue.backlogMs).catch(() => null) : undefined;
  // Then all of it goes to the live connection, in order.
  if (opened === null) return;
  await quiet.next(signal);
  if (signal.aborted) {
    if (opened) backfill.cancel(opened);
    return;
  }
  backfill.add(queue.take(), opened);
  reportHeld("catching-up");
}

/** Runs every 100 ms: what waits for its words gets them beside what is being said. */
export function catchUp(engine: Engine): void {
  const { backfill, phase, reportHeld } = engine;
  backfill.pump();
  if (!backfill.isDue) return;
  // Also after others have taken the recording: once they are interrupted, the service gives words to this page again.
  if (phase.is("interrupted")) void backfill.openNext();
  if (!phase.isUndisturbed) return;
  reportHeld("catching-up");
  void inBackground(engine, async () => void (await backfill.openNext()));
}
