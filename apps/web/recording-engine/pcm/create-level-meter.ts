import { BYTES_PER_SAMPLE, type PcmBytes } from "./pcm-frame";

/**
 * Of the level, from one look to the next. Voices pause between any two syllables; a meter that fell with each of them
 * would flicker, and drawing that costs more than anything else while recording.
 */
const FALL = 0.8;
/** Sound comes in bursts: so many looks without any mean nothing. */
const PATIENCE = 2;
const LOUDEST = 32_768;

/** Tells how loud the captured sound is whenever somebody looks, from 0 to 1. */
export function createLevelMeter() {
  let level = 0;
  /** Of what came since the last look */
  let peak = 0;
  /** Since sound came last */
  let looks = 0;
  return {
    hear(pcm: PcmBytes): void {
      const samples = new Int16Array(pcm.buffer, pcm.byteOffset, pcm.byteLength / BYTES_PER_SAMPLE);
      // Whole numbers of its own: written to `peak`, each of 16,000 a second would take memory.
      let loudest = 0;
      for (const sample of samples) loudest = Math.max(loudest, Math.abs(sample));
      peak = Math.max(peak, loudest / LOUDEST);
      looks = 0;
    },
    level(): number {
      looks += 1;
      if (looks > 1 && looks <= 1 + PATIENCE) return level;
      if (peak > level || peak < level * FALL) level = Math.max(peak, level * FALL);
      peak = 0;
      return level;
    },
  };
}
