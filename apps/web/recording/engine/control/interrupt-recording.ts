import { releaseCapture } from "../connection/capture-tap";
import { abortConnection } from "../connection/live-connection";
import { backfillHeldSound } from "../continuity/backfill";
import type { Engine } from "../session/engine";
import { endPauseWindow } from "./pause-window";

/**
 * Something that only the member can mend: everything is let go, and what was said is saved. Held sound gets its
 * transcript when the recording goes on or is stopped.
 */
export function interruptRecording(engine: Engine, code: string): void {
  if (engine.lifecycle === "interrupted") return;
  engine.enter("interrupted");
  endPauseWindow(engine);
  releaseCapture(engine);
  abortConnection(engine.connection);
  engine.connection = null;
  engine.route = null;
  engine.token += 1;
  backfillHeldSound(engine);
  engine.retryNow();
  engine.clearDrafts();
  engine.markIncomplete();
  engine.handlers.onStatus("disconnected");
  engine.handlers.onError(code);
  engine.lease.post("interrupt").catch(() => {});
  engine.segments.flushQuietly();
}
