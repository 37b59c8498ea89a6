import type { Engine } from "../engine";

/** What is said from now on is nobody's business. */
export function stopListening({ handlers, reportHeld, savedSound, tap }: Engine): void {
  if (!tap.close()) return;
  savedSound.boundary();
  handlers.onLevel(0);
  reportHeld(null);
}

export function letGoOfSources(engine: Engine): void {
  stopListening(engine);
  engine.sources.release();
}

/**
 * Something that only the member can mend: everything is let go, and what was said is saved. Held sound gets its
 * transcript when the recording goes on or is stopped.
 */
export function interruptRecording(engine: Engine, code: string): void {
  const { handlers, lease, pauseWindow, phase, route, segments, words } = engine;
  if (phase.isOver || phase.is("interrupted", "asleep")) return;
  const wasPaused = phase.is("paused");
  phase.enter("interrupted");
  pauseWindow.end();
  letGoOfSources(engine);
  const isWhole = route.giveUp();
  words.clearDrafts();
  // Nothing that was said during a pause is missing.
  if (!wasPaused || !isWhole) segments.markIncomplete();
  handlers.onStatus("disconnected");
  handlers.onError(code);
  lease.post("interrupt").catch(() => {});
  segments.flushQuietly();
}
