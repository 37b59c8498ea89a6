import { releaseCapture } from "../connection/capture-tap";
import { abortConnection } from "../connection/live-connection";
import type { Engine } from "../session/engine";
import { backfillUnheard } from "./backfill-unheard";
import { endPauseWindow } from "./pause-window";

/**
 * Something that only the member can mend: everything is let go, and what was said is saved. Held sound gets its
 * transcript when the recording goes on or is stopped.
 */
export function interruptRecording(engine: Engine, code: string): void {
  if (engine.lifecycle === "interrupted") return;
  const { connection, lifecycle } = engine;
  engine.enter("interrupted");
  endPauseWindow(engine);
  releaseCapture(engine);
  abortConnection(connection ?? engine.finishing);
  engine.connection = null;
  engine.route = null;
  engine.token += 1;
  const isWhole = backfillUnheard(engine, connection);
  engine.retryNow();
  engine.clearDrafts();
  // Nothing that was said during a pause is missing.
  if (lifecycle !== "paused" || !isWhole) engine.markIncomplete();
  engine.handlers.onStatus("disconnected");
  engine.handlers.onError(code);
  engine.lease.post("interrupt").catch(() => {});
  engine.segments.flushQuietly();
}
