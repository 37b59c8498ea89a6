import type { Engine } from "../engine";

/**
 * Something that only the member can mend: everything is let go, and what was said is saved. Held sound gets its
 * transcript as soon as the service gives it.
 */
export function interruptRecording(engine: Engine, code: string): void {
  const { handlers, lease, pauseWindow, phase, route, segments, sources, tap, words } = engine;
  if (phase.isOver || phase.is("interrupted", "asleep")) return;
  const wasPaused = phase.is("paused");
  phase.enter("interrupted");
  pauseWindow.end();
  tap.close();
  sources.release();
  const isWhole = route.giveUp();
  words.clearDrafts();
  // Nothing that was said during a pause is missing.
  if (!wasPaused || !isWhole) segments.markIncomplete();
  handlers.onStatus("disconnected");
  handlers.onError(code);
  lease.post("interrupt").catch(() => {});
  segments.flushQuietly();
}
