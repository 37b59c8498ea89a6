import { BYTES_PER_MS } from "../pcm/pcm-frame";
import type { Engine } from "../session/engine";
import { renewRecognition } from "./renew-recognition";
import { hasProblem, type RenewalCause } from "./renewal-scheduler";

/** So long a renewal waits for a pause between two sentences. */
const QUIET_WAIT_MS = 15_000;

/** Looks at the live connection with every frame of sound, and replaces it when it works badly. */
export function createHealthCheck(engine: Engine) {
  let decision: { cause: RenewalCause; since: number } | null = null;

  return (isQuiet: boolean): void => {
    const { route } = engine;
    const isWatched =
      engine.lifecycle === "recording" &&
      !engine.isStopping &&
      !engine.operation &&
      !engine.isSuspended &&
      !engine.isReconfiguring &&
      engine.segments.hasSaved;
    if (!isWatched || !route || route.token !== engine.token) {
      decision = null;
      return;
    }
    const now = engine.clock.now();
    const deliveredMs = route.clock.sentMs - route.client.bufferedBytes / BYTES_PER_MS;
    route.stall.progress(now, deliveredMs, route.client.finalizedMs);
    if (!decision) {
      const cause = engine.renewals.due(now, now - route.openedAt, route);
      if (!cause) return;
      decision = { cause, since: now };
    }
    const { cause, since } = decision;
    if (!isQuiet && cause !== "stall" && now - since < QUIET_WAIT_MS) return;
    decision = null;
    if (!hasProblem(cause, route)) return;
    engine.renewals.attempted(cause, now);
    const relisten = cause === "stall" || !isQuiet;
    engine
      .run(() => renewRecognition(engine, { keep: true, cause, relisten }), true)
      .catch(() => engine.events.connectionLost());
  };
}
