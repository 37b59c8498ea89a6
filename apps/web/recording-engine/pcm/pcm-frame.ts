export const PCM_SAMPLE_RATE = 16_000;
export const SAMPLES_PER_MS = PCM_SAMPLE_RATE / 1000;
export const BYTES_PER_SAMPLE = 2;
export const BYTES_PER_MS = SAMPLES_PER_MS * BYTES_PER_SAMPLE;

/** Signed 16-bit little-endian samples, one channel, 16,000 a second. */
export type PcmBytes = Uint8Array<ArrayBuffer>;

export interface PcmFrame {
  pcm: PcmBytes;
  /** Where the first sample lies on the session clock, in steps of 1/16 ms. */
  startMs: number;
  samples: number;
}

export const frameEndMs = ({ startMs, samples }: PcmFrame): number => startMs + samples / SAMPLES_PER_MS;

export function joinPcm(pieces: readonly PcmBytes[]): PcmBytes {
  const joined = new Uint8Array(pieces.reduce((sum, { length }) => sum + length, 0));
  let at = 0;
  for (const piece of pieces) {
    joined.set(piece, at);
    at += piece.length;
  }
  return joined;
}
