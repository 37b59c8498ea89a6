import { BYTES_PER_SAMPLE, type PcmBytes, SAMPLES_PER_MS } from "./pcm-frame";

/** 80 ms: short enough for live text, long enough not to busy the page. */
const CHUNK_SAMPLES = 80 * SAMPLES_PER_MS;
/** How long the others wait for a source that is late; a busy computer easily takes a second. */
const PATIENCE_MS = 2_000;
/** With nothing to give out anyway, waiting costs less than silence that belongs nowhere. */
const EMPTY_PATIENCE_MS = 10_000;
/** No word is as soft as this. */
const SILENCE_LEVEL = 300;
/** Between two looks at the sources no more time counts than this: while the computer slept, nobody could deliver. */
const LONGEST_TICK_MS = 500;

/** Samples since the start. A jump between two chunks is time in which nothing was heard. */
export interface PcmChunkRange {
  sampleStart: number;
  sampleEnd: number;
}

/** Sound of one source, or time that it missed. */
interface Piece {
  pcm: Int16Array | null;
  samples: number;
}

interface Source {
  pieces: Piece[];
  samples: number;
  /** Silence that stood in for sound that was late. The source catches up in its pauses, never in its words. */
  owed: number;
  ended: boolean;
}

export interface PcmMixer {
  add(source: string): void;
  /** Sound that joins what the source gave before. */
  feed(source: string, pcm: PcmBytes): void;
  /** The source has missed this much. */
  skip(source: string, samples: number): void;
  /** What it gave until now is still mixed. */
  end(source: string): void;
  /** Gives out as much as all sources have. */
  advance(nowMs: number): void;
}

/**
 * Adds up sources that deliver at their own pace. Nothing that a source gave is dropped or used twice: one that was
 * late goes on where it stopped.
 */
export function createPcmMixer(onChunk: (pcm: PcmBytes, range: PcmChunkRange) => void): PcmMixer {
  const sources = new Map<string, Source>();
  let chunk = new Int16Array(CHUNK_SAMPLES);
  let filled = 0;
  let position = 0;
  let lastMs: number | null = null;
  let starvedMs = 0;

  function give(): void {
    if (filled === 0) return;
    const pcm = new Uint8Array(chunk.buffer, 0, filled * BYTES_PER_SAMPLE);
    onChunk(pcm, { sampleStart: position - filled, sampleEnd: position });
    chunk = new Int16Array(CHUNK_SAMPLES);
    filled = 0;
  }

  /** Mixes up to `count` samples, as far as the first piece of each source reaches. */
  function mixRun(count: number): number {
    const heads = [...sources.values()].flatMap(({ pieces }) => pieces.slice(0, 1));
    const isMissing = heads.length > 0 && heads.every(({ pcm }) => pcm === null);
    const run = Math.min(
      isMissing ? count : Math.min(count, CHUNK_SAMPLES - filled),
      ...heads.map(({ samples }) => samples),
    );
    if (isMissing) give();
    else {
      for (const { pcm } of heads) if (pcm) addSamples(chunk, filled, pcm, run);
      filled += run;
    }
    position += run;
    for (const source of sources.values()) {
      if (source.pieces.length > 0) takeHead(source, run);
      else source.owed += run;
    }
    if (filled === CHUNK_SAMPLES) give();
    return run;
  }

  function mix(count: number): void {
    for (let left = count; left > 0; ) left -= mixRun(left);
  }

  function push(name: string, pcm: Int16Array | null, samples: number): void {
    const source = sources.get(name);
    if (!source || samples <= 0) return;
    source.pieces.push({ pcm, samples });
    source.samples += samples;
  }

  /** What ended sources have left waits for nobody. */
  function dropEnded(): void {
    for (const [name, { ended, samples }] of sources) if (ended && samples === 0) sources.delete(name);
  }

  return {
    add(name) {
      sources.set(name, { pieces: [], samples: 0, owed: 0, ended: false });
    },
    end(name) {
      const source = sources.get(name);
      if (source) source.ended = true;
      dropEnded();
    },
    feed(name, pcm) {
      const samples = new Int16Array(pcm.buffer, pcm.byteOffset, pcm.byteLength / BYTES_PER_SAMPLE);
      const source = sources.get(name);
      if (source && source.owed >= samples.length && isSilent(samples)) source.owed -= samples.length;
      else push(name, samples, samples.length);
    },
    skip(name, samples) {
      const source = sources.get(name);
      if (!source) return;
      const paid = Math.min(source.owed, samples);
      source.owed -= paid;
      push(name, null, samples - paid);
    },
    advance(nowMs) {
      const tickMs = Math.min(LONGEST_TICK_MS, nowMs - (lastMs ?? nowMs));
      lastMs = nowMs;
      const all = [...sources.values()];
      const ready = all.filter(({ ended }) => !ended).map(({ samples }) => samples);
      const common = Math.min(...(ready.length > 0 ? ready : all.map(({ samples }) => samples)));
      if (common > 0 && common < Number.POSITIVE_INFINITY) {
        starvedMs = 0;
        mix(common);
      } else {
        starvedMs += tickMs;
        const some = all.map(({ samples }) => samples).filter((samples) => samples > 0);
        if (some.length > 0 && starvedMs > PATIENCE_MS) mix(Math.min(...some));
        if (some.length === 0 && starvedMs > EMPTY_PATIENCE_MS) mix(Math.round(tickMs * SAMPLES_PER_MS));
      }
      dropEnded();
    },
  };
}

function takeHead(source: Source, count: number): void {
  const head = source.pieces[0] as Piece;
  source.samples -= count;
  if (head.samples === count) source.pieces.shift();
  else source.pieces[0] = { pcm: head.pcm?.subarray(count) ?? null, samples: head.samples - count };
}

const isSilent = (samples: Int16Array): boolean =>
  samples.every((sample) => Math.abs(sample) < SILENCE_LEVEL);

function addSamples(target: Int16Array, at: number, pcm: Int16Array, count: number): void {
  for (let index = 0; index < count; index += 1) {
    const sum = (target[at + index] as number) + (pcm[index] as number);
    target[at + index] = Math.max(-32_768, Math.min(32_767, sum));
  }
}
