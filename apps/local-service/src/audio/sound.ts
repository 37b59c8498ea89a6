/** Samples of a whole recording as one run of bytes: 16 kHz, 16 bit, mono. */
export interface Sound {
  length: number;
  read(from: number, to: number): Promise<Uint8Array>;
}

export const SAMPLE_RATE = 16_000;
export const SAMPLE_BYTES = 2;
