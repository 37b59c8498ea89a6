import { BYTES_PER_SAMPLE, type PcmBytes, SAMPLES_PER_MS } from "./pcm-frame";

const WINDOW_SAMPLES = 20 * SAMPLES_PER_MS;
const QUIET_SAMPLES = 400 * SAMPLES_PER_MS;
/** Enough to tell speech from silence, at a quarter of the work. */
const SAMPLE_STEP = 4;
/** Below this nobody speaks, however quiet the room is otherwise. */
const SPEECH_LEVEL = 100;
const REMEMBERED_LEVELS = 100;
/** Of the usual level; whatever is weaker counts as a pause between words. */
const PAUSE_SHARE = 0.2;

/** Finds the short pauses between sentences, in which a connection can be changed without cutting a word. */
export class QuietDetector {
  /** Of the latest windows that held sound. */
  levels: number[] = [];
  quietSamples = 0;

  /** Whether it has been quiet for the last 400 ms. */
  feed(pcm: PcmBytes): boolean {
    const view = new DataView(pcm.buffer, pcm.byteOffset, pcm.byteLength);
    const samples = pcm.byteLength / BYTES_PER_SAMPLE;
    for (let start = 0; start < samples; start += WINDOW_SAMPLES) {
      const end = Math.min(start + WINDOW_SAMPLES, samples);
      const level = meanLevel(view, start, end);
      if (level >= SPEECH_LEVEL) this.#remember(level);
      if (level >= Math.max(SPEECH_LEVEL, PAUSE_SHARE * mean(this.levels))) this.quietSamples = 0;
      else this.quietSamples += end - start;
    }
    return this.quietSamples >= QUIET_SAMPLES;
  }

  #remember(level: number): void {
    this.levels.push(level);
    if (this.levels.length > REMEMBERED_LEVELS) this.levels.shift();
  }
}

function meanLevel(view: DataView, start: number, end: number): number {
  let sum = 0;
  let count = 0;
  for (let index = start; index < end; index += SAMPLE_STEP) {
    sum += Math.abs(view.getInt16(index * BYTES_PER_SAMPLE, true));
    count += 1;
  }
  return sum / count;
}

/** Asked fifty times a second: a function for each value would leave a number behind every time. */
function mean(values: number[]): number {
  let sum = 0;
  for (const value of values) sum += value;
  return values.length ? sum / values.length : 0;
}
