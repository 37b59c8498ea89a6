import { frameEndMs, type PcmFrame, SAMPLES_PER_MS } from "../pcm/pcm-frame";
import { withoutHead } from "../pcm/pcm-frame-queue";

/** A stretch of sound that waits for its words. Nobody else knows where it lies. */
export function createHeldSound(frames: PcmFrame[]) {
  /** The index of the next frame to send. */
  let next = 0;

  return {
    get next(): PcmFrame | undefined {
      return frames[next];
    },
    sent(): void {
      next += 1;
    },
    /** Of what hasn't been sent. */
    leftMs: (): number => frames.slice(next).reduce((sum, { samples }) => sum + samples, 0) / SAMPLES_PER_MS,
    endMs: frames.slice(-1).map(frameEndMs)[0] ?? 0,
    /** Goes back to the given time of the meeting, never on to it. */
    rewind(ms: number): void {
      const index = frames.findIndex((frame) => frameEndMs(frame) > ms);
      const frame = frames[index];
      if (!frame || index >= next) return;
      const cut = Math.max(0, Math.floor((ms - frame.startMs) * SAMPLES_PER_MS));
      if (cut > 0) frames[index] = withoutHead(frame, cut);
      next = index;
    },
  };
}

export type HeldSound = ReturnType<typeof createHeldSound>;
