/** Of 10 ms each: somewhat more than lie between two looks at the level. */
const MAX_WAITING_FRAMES = 16;
/** A frame that was there already comes sooner. */
const WAITED_MS = 2;

/**
 * Tells how loud a track has been since it was last asked, from 0 to 1. It reads only what has gathered when somebody
 * asks: an audio context would cost more than the recording itself.
 */
export function createLevelMeter(track: MediaStreamTrack) {
  const Processor = MediaStreamTrackProcessor as NonNullable<typeof MediaStreamTrackProcessor>;
  const reader = new Processor({ track, maxBufferSize: MAX_WAITING_FRAMES }).readable.getReader();
  let loudest = 0;
  let isReading = false;

  async function read(): Promise<void> {
    isReading = true;
    for (let count = 0; count < MAX_WAITING_FRAMES; count += 1) {
      const askedAt = performance.now();
      const { value: data, done } = await reader.read();
      if (done) return;
      loudest = Math.max(loudest, peak(data));
      data.close();
      if (performance.now() - askedAt > WAITED_MS) break;
    }
    isReading = false;
  }

  return {
    level(): number {
      const level = loudest;
      if (!isReading) {
        loudest = 0;
        read().catch(() => {});
      }
      return level;
    },
    dispose: () => void reader.cancel().catch(() => {}),
  };
}

function peak(data: AudioData): number {
  const samples = new Float32Array(data.numberOfFrames);
  data.copyTo(samples, { planeIndex: 0, format: "f32-planar" });
  let highest = 0;
  for (const sample of samples) highest = Math.max(highest, Math.abs(sample));
  return Math.min(1, highest);
}
