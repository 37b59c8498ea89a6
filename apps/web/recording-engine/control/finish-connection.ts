import { recognitionLagMs } from "../connection/live-connection";
import { pumpQueuedFrames } from "../connection/pump-queued-frames";
import { FINISH_TIMEOUT_MS } from "../recognition/recognition-client";
import type { Engine } from "../session/engine";
import { backfillUnheard } from "./backfill-unheard";

const AT_ONCE_MS = 8000;
const STEP_MS = 100;
const NO_PROGRESS_MS = 15_000;
const LONG_LAG_MS = 10_000;

/** Sends the sound that still waits, as fast as the service takes it. */
export async function drainQueuedAudio(engine: Engine): Promise<void> {
  const { queue } = engine;
  const waits = () =>
    queue.holding ? queue.next !== undefined && !engine.finishesNow : queue.backlogMs > AT_ONCE_MS;
  let idleMs = 0;
  while (waits()) {
    if (pumpQueuedFrames(engine, { forced: true })) idleMs = 0;
    else {
      const { route } = engine;
      idleMs += STEP_MS;
      const mayGoOn = queue.holding && route?.token === engine.token && route.client.open;
      if (!mayGoOn || idleMs >= NO_PROGRESS_MS) {
        if (queue.holding) engine.markIncomplete();
        break;
      }
    }
    if (waits()) await new Promise((resolve) => setTimeout(resolve, STEP_MS));
  }
  if (!engine.finishesNow) pumpQueuedFrames(engine, { budget: Number.POSITIVE_INFINITY, forced: true });
}

/** Lets the connection say its last words, and closes it. If it can't, another one will. */
export async function finishConnection(engine: Engine): Promise<void> {
  const { connection } = engine;
  engine.connection = null;
  if (connection) connection.isClosing = true;
  try {
    await drainQueuedAudio(engine);
    if (!connection) return;
    engine.finishing = connection;
    const lagMs = recognitionLagMs(connection);
    if (engine.finishesNow) return engine.markIncomplete();
    await connection.client.disconnect(lagMs > LONG_LAG_MS ? lagMs + FINISH_TIMEOUT_MS : FINISH_TIMEOUT_MS);
  } catch {
    if (!backfillUnheard(engine, connection)) engine.markIncomplete();
  } finally {
    engine.finishing = null;
    connection?.client.abort();
  }
}
