import { SAMPLE_BYTES, SAMPLE_RATE } from "../audio/sound";

/** Quieter sound is noise around a tone. */
const AUDIBLE = 500;
/** A shorter piece of a tone is what was left of the sentence before. */
const SHORTEST = 0.06 * SAMPLE_RATE;

const LOWEST_HZ = 400;
const STEP_HZ = 50;
const LINES = 60;

/** How much of a frequency there is in the samples (Goertzel's algorithm). */
const strengthOf = (hertz: number, samples: readonly number[]): number => {
  const factor = 2 * Math.cos((2 * Math.PI * hertz) / SAMPLE_RATE);
  let last = 0;
  let beforeLast = 0;
  for (const sample of samples) {
    const now = sample + factor * last - beforeLast;
    beforeLast = last;
    last = now;
  }
  return last ** 2 + beforeLast ** 2 - factor * last * beforeLast;
};

/**
 * Which line of a script a tone stands for: 400 Hz the first, and 50 Hz more each one after it. Null for too short a piece
 * of it. Its waves can't be counted: microphones take a tone for noise and suppress all they can of it.
 */
export function lineOfTone(sound: Buffer): number | null {
  const samples = Array.from({ length: Math.floor(sound.length / SAMPLE_BYTES) }, (_, at) =>
    sound.readInt16LE(at * SAMPLE_BYTES),
  );
  const isAudible = (sample: number) => Math.abs(sample) > AUDIBLE;
  const tone = samples.slice(samples.findIndex(isAudible), samples.findLastIndex(isAudible) + 1);
  if (tone.length < SHORTEST) return null;
  const strengths = Array.from({ length: LINES }, (_, line) => strengthOf(LOWEST_HZ + line * STEP_HZ, tone));
  return strengths.indexOf(Math.max(...strengths));
}
