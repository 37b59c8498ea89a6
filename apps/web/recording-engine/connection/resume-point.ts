import type { LiveConnection } from "./live-connection";

/** Finished sound may still lack its last words. */
const MARGIN_MS = 5000;

type Listened = Pick<LiveConnection, "client" | "clock" | "punctuation">;

/**
 * From where in the meeting sound must be sent again to a new connection: after the last word that the old one
 * understood, or, with `trustsFinished`, after what it says it has finished with. Null when it got none.
 */
export function resumePointOf(
  { client, clock, punctuation }: Listened,
  trustsFinished: boolean,
): number | null {
  const finished = trustsFinished && client.finalizedMs !== null ? client.finalizedMs - MARGIN_MS : null;
  const points = [punctuation.lastEndMs, finished].filter((point) => point !== null);
  const point = points.length ? clock.sessionMs(Math.max(0, ...points)) : null;
  return point ?? clock.spans[0]?.sessionStartMs ?? null;
}
