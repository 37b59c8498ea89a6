import { BYTES_PER_SAMPLE, joinPcm, PCM_SAMPLE_RATE, type PcmBytes, SAMPLES_PER_MS } from "./pcm-frame";
import { createPcmMixer, type PcmChunkRange } from "./pcm-mixer";
import { createResamplerState, resampleToPcm16 } from "./resample-to-pcm16";
import { createContinuityCheck } from "./source-continuity";

/** Sound that arrives moves the mixer on by itself; this is for when none does. */
const TICK_MS = 500;
/** Frames of 10 ms gather meanwhile: waking up for each of them costs more than all the work on it. */
const REST_MS = 160;
/** A frame that was there already comes sooner. */
const WAITED_MS = 2;
/** Who is held up reads on without a rest, and still has to be heard. */
const MAX_GATHERED = 4;

/** A track to be read until it ends. */
export interface NewSource {
  id: string;
  sound: ReadableStream<AudioData>;
}

/** What the reader tells the page. */
export type SourceReport =
  { kind: "pcm"; pcm: PcmBytes; range: PcmChunkRange } | { kind: "lost"; ms: number };

/** Reads the tracks of all sources as the platform delivers them, and makes one stream of PCM from them. */
export function createSourceReader(report: (report: SourceReport) => void) {
  const readers = new Set<ReadableStreamDefaultReader<AudioData>>();
  /** Pieces that follow each other go out together: everybody on their way is woken up only once. */
  let gathered: PcmBytes[] = [];
  let end = 0;
  const mixer = createPcmMixer((pcm, { sampleStart, sampleEnd }) => {
    if (sampleStart !== end || gathered.length === MAX_GATHERED) tell();
    gathered.push(pcm);
    end = sampleEnd;
  });
  const timer = setInterval(() => {
    mixer.advance(performance.now());
    tell();
  }, TICK_MS);

  function tell(): void {
    if (gathered.length === 0) return;
    const pcm = joinPcm(gathered);
    gathered = [];
    const sampleStart = end - pcm.length / BYTES_PER_SAMPLE;
    report({ kind: "pcm", pcm, range: { sampleStart, sampleEnd: end } });
  }

  async function read(id: string, reader: ReadableStreamDefaultReader<AudioData>): Promise<void> {
    const missingBefore = createContinuityCheck();
    const toMono = createMonoReader();
    let resampler = createResamplerState();
    let rate = 0;
    for (;;) {
      const askedAt = performance.now();
      const { value: data, done } = await reader.read();
      if (done) return;
      const isAllRead = performance.now() - askedAt > WAITED_MS;
      if (data.sampleRate !== rate) resampler = createResamplerState();
      rate = data.sampleRate;
      const lostMs = missingBefore(
        data.timestamp / 1000,
        (data.numberOfFrames / rate) * 1000,
        performance.now(),
      );
      if (lostMs > 0) {
        mixer.skip(id, Math.round(lostMs * SAMPLES_PER_MS));
        report({ kind: "lost", ms: lostMs });
      }
      const samples = toMono(data);
      data.close();
      mixer.feed(id, resampleToPcm16(samples, rate / PCM_SAMPLE_RATE, resampler));
      mixer.advance(performance.now());
      if (!isAllRead) continue;
      tell();
      // All sources at the same time.
      const restMs = REST_MS - (performance.now() % REST_MS);
      await new Promise((resolve) => setTimeout(resolve, restMs));
    }
  }

  return {
    add({ id, sound }: NewSource): void {
      const reader = sound.getReader();
      readers.add(reader);
      mixer.add(id);
      read(id, reader)
        // A track that breaks is told by its own events.
        .catch(() => {})
        .finally(() => {
          readers.delete(reader);
          mixer.end(id);
        });
    },
    dispose(): void {
      clearInterval(timer);
      for (const reader of readers) reader.cancel().catch(() => {});
    },
  };
}

/** Into the same memory each time: hundreds of frames come in a second. */
function createMonoReader(): (data: AudioData) => Float32Array {
  let mono = new Float32Array();
  let channel = new Float32Array();
  return (data) => {
    const { numberOfChannels, numberOfFrames } = data;
    if (mono.length !== numberOfFrames) {
      mono = new Float32Array(numberOfFrames);
      channel = new Float32Array(numberOfFrames);
    }
    data.copyTo(mono, { planeIndex: 0, format: "f32-planar" });
    if (numberOfChannels === 1) return mono;
    for (let planeIndex = 1; planeIndex < numberOfChannels; planeIndex += 1) {
      data.copyTo(channel, { planeIndex, format: "f32-planar" });
      for (let index = 0; index < numberOfFrames; index += 1)
        mono[index] = (mono[index] as number) + (channel[index] as number);
    }
    for (let index = 0; index < numberOfFrames; index += 1)
      mono[index] = (mono[index] as number) / numberOfChannels;
    return mono;
  };
}
