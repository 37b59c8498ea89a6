/**
 * Of the level, from one look to the next. Voices pause between any two syllables; a meter that fell with each of them
 * would flicker, and drawing that costs more than anything else while recording.
 */
const FALL = 0.8;
/** Sound comes in bursts: so many looks without any mean nothing. */
const PATIENCE = 2;

/**
 * Tells how loud a track is whenever somebody asks, from 0 to 1. It reads only the newest 10 ms: reading all of it, or an
 * audio context, would cost more than the recording itself.
 */
export function createLevelMeter(track: MediaStreamTrack) {
  const Processor = MediaStreamTrackProcessor as NonNullable<typeof MediaStreamTrackProcessor>;
  const reader = new Processor({ track, maxBufferSize: 1 }).readable.getReader();
  let level = 0;
  /** Looks since the newest sound was asked for; null once it is there */
  let waited: number | null = null;

  async function read(): Promise<void> {
    waited = 0;
    const { value: data, done } = await reader.read();
    if (done) return;
    const now = peak(data);
    data.close();
    if (now > level || now < level * FALL) level = Math.max(now, level * FALL);
    waited = null;
  }

  return {
    level(): number {
      if (waited === null) read().catch(() => {});
      else {
        waited += 1;
        if (waited > PATIENCE) level *= FALL;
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
