import type { PcmBytes } from "./pcm-frame";
import { QuietDetector } from "./quiet-detector";

/** Whether anybody can have spoken in it. */
export function holdsSound(pcm: PcmBytes): boolean {
  const detector = new QuietDetector();
  detector.feed(pcm);
  return detector.levels.length > 0;
}
