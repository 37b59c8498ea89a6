import type { PcmBytes } from "./pcm-frame";
import { QuietDetector } from "./quiet-detector";

const WAIT_MS = 5000;

/** The pauses between two sentences, where a cut loses no word. */
export function createQuietMoments() {
  const detector = new QuietDetector();
  let reached = () => {};

  return {
    /** Whether it is quiet now. */
    hear(pcm: PcmBytes): boolean {
      const isQuiet = detector.feed(pcm);
      if (isQuiet) reached();
      return isQuiet;
    },
    /** Waits for one. False when nobody pauses for too long, or with the signal. */
    next: (signal: AbortSignal): Promise<boolean> =>
      new Promise((resolve) => {
        const end = (isQuiet: boolean) => {
          clearTimeout(timer);
          signal.removeEventListener("abort", giveUp);
          reached = () => {};
          resolve(isQuiet);
        };
        const giveUp = () => end(false);
        const timer = setTimeout(giveUp, WAIT_MS);
        signal.addEventListener("abort", giveUp);
        reached = () => end(true);
        if (signal.aborted) giveUp();
      }),
  };
}
