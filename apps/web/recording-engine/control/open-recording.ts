import type { LiveConnection } from "../connection/live-connection";
import { CAUGHT_UP_LAG_MS } from "../connection/route";
import { claimRecorder } from "../continuity/claim-recorder";
import type { Engine } from "../engine";
import { HEARD_MS, HOLD_MS } from "../pcm/pcm-frame-queue";
import { patiently } from "../session/patiently";

/** Opens sources and connection, and lets what is said flow from the ones to the other. */
export function openRecording(engine: Engine): Promise<void> {
  const { phase, sources, tap } = engine;
  const { signal } = phase;
  return patiently(signal, async () => {
    // Before any request: the platform grants the computer's sound only to whoever has just pressed something.
    await sources.open(tap.listenAhead);
    signal.throwIfAborted();
    beginWith(engine, await openLiveConnection(engine, signal));
  });
}

export const openLiveConnection = (engine: Engine, signal: AbortSignal): Promise<LiveConnection> =>
  engine.openConnection({ claim: () => claimRecorder(engine, signal), action: () => "recording", signal });

/** Gives the connection all that has been said since the button was pressed, and what is said from now on. */
export function beginWith(engine: Engine, connection: LiveConnection): void {
  const { phase, queue, renewals, reportHeld, route, tap } = engine;
  route.replace(connection);
  renewals.opened(null);
  if (!route.isOpen) throw new Error("recognition_interrupted");
  queue.clear();
  // It goes no faster than the service can take it.
  queue.hold(HOLD_MS, HEARD_MS);
  tap.open();
  if (queue.backlogMs > CAUGHT_UP_LAG_MS) reportHeld("catching-up");
  phase.enter("recording");
}
