import type { Segment } from "../store/records/meetings";
import { SAMPLE_BYTES, SAMPLE_RATE, type Sound } from "./sound";

const PERIOD = 256;
const LOUDNESS = 7_000;
const SYLLABLE_MS = 170;

/** Weights of the overtones of five vowels, which is all that the ear needs to hear a voice. */
const VOWELS = [
  [1, 0.9, 0.8, 0.9, 0.7, 0.4],
  [1, 0.6, 0.1, 0.05, 0.1, 0.3],
  [1, 0.8, 0.2, 0.1, 0.05, 0.05],
  [1, 0.9, 0.6, 0.2, 0.3, 0.4],
  [1, 1, 0.7, 0.3, 0.1, 0.05],
].map((overtones) =>
  Float32Array.from({ length: PERIOD }, (_, at) => {
    const wave = overtones.map(
      (weight, index) => weight * Math.sin((2 * Math.PI * (index + 1) * at) / PERIOD),
    );
    return wave.reduce((sum, part) => sum + part, 0) / overtones.length;
  }),
);

/** Deeper and higher voices, by speaker. */
const PITCHES = [196, 118, 104, 220];

interface Said {
  start: number;
  end: number;
  pitch: number;
}

/**
 * People murmuring whenever the transcript says that somebody speaks, and on from its start when it is over. Made up on
 * the spot, so that an hour of example audio takes neither time nor space.
 */
export function exampleVoices(segments: Segment[], length: number): Sound {
  const said = segments.flatMap(({ t_start_ms, t_end_ms, speaker_key }): Said[] =>
    t_start_ms === null || t_end_ms === null
      ? []
      : [{ start: t_start_ms, end: t_end_ms, pitch: PITCHES[Number(speaker_key) % PITCHES.length] ?? 150 }],
  );
  const repeatMs = (said.at(-1)?.end ?? 0) + 2_000;

  const sample = (at: number, speaker: Said | undefined, ms: number): number => {
    if (!speaker) return 0;
    const syllable = (ms - speaker.start) / SYLLABLE_MS;
    const vowel = VOWELS[(Math.floor(syllable) * 7 + Math.floor(speaker.start)) % VOWELS.length];
    const phase = Math.floor((at * speaker.pitch * PERIOD) / SAMPLE_RATE) % PERIOD;
    const swell = syllable % 1;
    return (vowel?.[phase] ?? 0) * 4 * swell * (1 - swell) * LOUDNESS;
  };

  return {
    length,
    async read(from, to) {
      const first = Math.floor(from / SAMPLE_BYTES);
      const last = Math.ceil(to / SAMPLE_BYTES);
      const samples = new Int16Array(last - first);
      let speaker: Said | undefined;
      for (let at = first; at < last; at += 1) {
        const ms = ((at * 1000) / SAMPLE_RATE) % repeatMs;
        // Who speaks is looked up once a millisecond.
        if (at % 16 === 0 || at === first) speaker = said.find(({ start, end }) => ms >= start && ms < end);
        samples[at - first] = sample(at, speaker, ms);
      }
      const skipped = from - first * SAMPLE_BYTES;
      return new Uint8Array(samples.buffer, skipped, to - from);
    },
  };
}
