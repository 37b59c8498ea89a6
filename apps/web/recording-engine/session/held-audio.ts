import type { HeldAudioState } from "../live-recording";

/**
 * Tells what becomes of sound that is held, each state once. With null nothing is held any more but what waits for its
 * words anyway.
 */
export function createHeldAudioReport(
  tell: (state: HeldAudioState) => void,
  hasBackfill: () => boolean,
): (state: HeldAudioState) => void {
  let told: HeldAudioState = null;
  return (state) => {
    const held = state ?? (hasBackfill() ? "catching-up" : null);
    if (held === told) return;
    told = held;
    tell(held);
  };
}
