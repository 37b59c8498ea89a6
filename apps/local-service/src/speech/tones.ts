import { SAMPLE_BYTES, SAMPLE_RATE } from "../audio/sound";

/** Quieter swings are noise around a tone. */
const SWING = 500;
/** A tenth of a second of the lowest tone: microphones swing in, and a wave more or less would be another line. */
const FEWEST_WAVES = 40;

const LOWEST_HZ = 400;
const STEP_HZ = 50;

/** Null for too short a piece of it. */
const pitchOf = (samples: Buffer): number | null => {
  const waves: number[] = [];
  let isBelow = false;
  for (let at = 0; at + 1 < samples.length; at += SAMPLE_BYTES) {
    const sample = samples.readInt16LE(at);
    if (sample < -SWING) isBelow = true;
    else if (sample > SWING && isBelow) {
      isBelow = false;
      waves.push(at / SAMPLE_BYTES);
    }
  }
  const [first = 0] = waves;
  const last = waves.at(-1) ?? 0;
  return waves.length > FEWEST_WAVES ? ((waves.length - 1) * SAMPLE_RATE) / (last - first) : null;
};

/** Which line of a script a tone stands for: 400 Hz the first, and 50 Hz more each one after it. */
export function lineOfTone(samples: Buffer): number | null {
  const pitch = pitchOf(samples);
  return pitch === null ? null : Math.max(0, Math.round((pitch - LOWEST_HZ) / STEP_HZ));
}
