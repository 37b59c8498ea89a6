import { createPresenceDetector } from "../../recording-engine/capture/create-presence-detector";
import { dueStop, lengthenWaits, silenceMinutesLeft } from "./limits";
import type { RecorderCore, RecordingWatch } from "./recorder-core";
import { stopRecording } from "./stop-recording";

const SECOND_MS = 1000;
/** The service answers every few seconds, however slow it is. */
const UNREACHED_MS = 20_000;

/** Keeps the clocks of a running recording, asks whether anybody is still there, and ends it when nobody is. */
export function watchRecording(core: RecorderCore): RecordingWatch {
  const { store, limits } = core;
  const presence = createPresenceDetector(limits.presence);
  let lastTick = performance.now();
  let lastLevelAt: number | null = null;
  let wasHeard = false;
  let reachedAt = lastTick;

  /** Who stops right after the network has gone has seen no sign of that, and would wait for he knows not what. */
  function noticeOutage(): void {
    const { phase, controller, outageSince } = store.getState();
    const ms = performance.now() - reachedAt;
    if (phase === "saving" && controller && outageSince === null && ms >= UNREACHED_MS)
      store.set({ outageSince: new Date(Date.now() - ms).toISOString() });
  }

  function updateClocks(): void {
    const now = performance.now();
    const ms = Math.max(0, now - lastTick);
    lastTick = now;
    const state = store.getState();
    if (state.phase !== "recording") return;
    // Where a pause begins is known only once the last sound has come, and no clock goes back.
    const elapsedMs = Math.max(state.elapsedMs, state.controller?.nowMs ?? 0);
    store.set({ ...lengthenWaits(state, ms, wasHeard), elapsedMs });
    wasHeard = false;
  }

  let timer: ReturnType<typeof setTimeout>;
  function tick(): void {
    const lastMs = store.getState().elapsedMs;
    updateClocks();
    noticeOutage();
    const state = store.getState();
    const reason = state.phase === "recording" ? dueStop(state, limits, performance.now()) : null;
    if (reason) void stopRecording(core, reason);
    // Right after a whole second of the meeting: at any other moment its clock would skip one now and then.
    const isRunning = state.elapsedMs > lastMs;
    timer = setTimeout(tick, isRunning ? SECOND_MS - (state.elapsedMs % SECOND_MS) : SECOND_MS);
  }
  timer = setTimeout(tick, SECOND_MS);

  return {
    updateClocks,
    hear() {
      wasHeard = true;
    },
    reach() {
      reachedAt = performance.now();
    },
    hearLevel(level: number) {
      const { phase, lifecycle } = store.getState();
      if (phase !== "recording" || lifecycle !== "recording") {
        lastLevelAt = null;
        return;
      }
      const now = performance.now();
      const signal = lastLevelAt === null ? null : presence.tick(level, now - lastLevelAt);
      lastLevelAt = now;
      if (signal === null) return;
      store.set({ isAskingPresence: signal !== "clear" });
      // The warning about silence asks the same.
      if (signal !== "clear" && silenceMinutesLeft(store.getState(), limits) === null)
        core.notifyPresenceCheck();
    },
    confirmPresence() {
      presence.confirm();
      store.set({ isAskingPresence: false });
    },
    dispose: () => clearTimeout(timer),
  };
}
