import { PCM_SAMPLE_RATE, type PcmBytes, SAMPLES_PER_MS } from "./pcm-frame";
import { createPcmMixer, type PcmChunkRange } from "./pcm-mixer";
import { createResamplerState, resampleToPcm16 } from "./resample-to-pcm16";
import { createContinuityCheck } from "./source-continuity";

/** Sound that arrives moves the mixer on by itself; this is for when none does. */
const TICK_MS = 500;
/** Frames of 10 ms gather meanwhile: waking up for each of them costs more than all the work on it. */
const REST_MS = 160;
/** A frame that was there already comes sooner. */
const WAITED_MS = 2;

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
  const mixer = createPcmMixer((pcm, range) => report({ kind: "pcm", pcm, range }));
  const timer = setInterval(() => mixer.advance(performance.now()), TICK_MS);

  async function read(id: string, reader: ReadableStreamDefaultReader<AudioData>): Promise<void> {
    const missingBefore = createContinuityCheck();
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
      if (isAllRead) await new Promise((resolve) => setTimeout(resolve, REST_MS));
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

function toMono(data: AudioData): Float32Array {
  const { numberOfChannels, numberOfFrames } = data;
  const mono = new Float32Array(numberOfFrames);
  data.copyTo(mono, { planeIndex: 0, format: "f32-planar" });
  if (numberOfChannels === 1) return mono;
  const channel = new Float32Array(numberOfFrames);
  for (let planeIndex = 1; planeIndex < numberOfChannels; planeIndex += 1) {
    data.copyTo(channel, { planeIndex, format: "f32-planar" });
    for (let index = 0; index < numberOfFrames; index += 1)
      mono[index] = (mono[index] as number) + (channel[index] as number);
  }
  return mono.map((sample) => sample / numberOfChannels);
}
