import { hasProblem, type RenewalCause } from "../connection/renewal-scheduler";
import type { Engine } from "../engine";
import { inBackground } from "./in-background";
import { renewRecognition } from "./renew-recognition";

/** So long a renewal waits for a pause between two sentences. */
const QUIET_WAIT_MS = 15_000;

/** Looks at the live connection with every piece of sound, and replaces it when it works badly. */
export function createHealthCheck(engine: Engine) {
  const { clock, phase, renewals, route, segments } = engine;
  let decision: { cause: RenewalCause; since: number } | null = null;

  return (isQuiet: boolean): void => {
    const connection = route.live;
    if (!phase.isUndisturbed || !segments.hasSaved || !connection) {
      decision = null;
      return;
    }
    const now = clock.now();
    connection.stall.progress(now, connection.deliveredMs(), connection.client.finalizedMs);
    if (!decision) {
      const cause = renewals.due(now, now - connection.openedAt, connection);
      if (!cause) return;
      decision = { cause, since: now };
    }
    const { cause, since } = decision;
    if (!isQuiet && cause !== "stall" && now - since < QUIET_WAIT_MS) return;
    decision = null;
    if (!hasProblem(cause, connection)) return;
    renewals.attempted(cause, now);
    const relisten = cause === "stall" || !isQuiet;
    void inBackground(engine, () => renewRecognition(engine, { keep: true, cause, relisten }));
  };
}
