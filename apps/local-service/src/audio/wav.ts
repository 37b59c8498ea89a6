import { SAMPLE_BYTES, SAMPLE_RATE, type Sound } from "./sound";

const HEADER_BYTES = 44;

const header = (length: number): Buffer => {
  const bytes = Buffer.alloc(HEADER_BYTES);
  bytes.write("RIFF", 0);
  bytes.writeUInt32LE(length + HEADER_BYTES - 8, 4);
  bytes.write("WAVEfmt ", 8);
  bytes.writeUInt32LE(16, 16);
  bytes.writeUInt16LE(1, 20);
  bytes.writeUInt16LE(1, 22);
  bytes.writeUInt32LE(SAMPLE_RATE, 24);
  bytes.writeUInt32LE(SAMPLE_RATE * SAMPLE_BYTES, 28);
  bytes.writeUInt16LE(SAMPLE_BYTES, 32);
  bytes.writeUInt16LE(SAMPLE_BYTES * 8, 34);
  bytes.write("data", 36);
  bytes.writeUInt32LE(length, 40);
  return bytes;
};

/** The sound as a WAV file that can be read from any place without being built first. */
export const wavFile = (sound: Sound): Sound => {
  const head = header(sound.length);
  return {
    length: HEADER_BYTES + sound.length,
    async read(from, to) {
      const samples = await sound.read(Math.max(0, from - HEADER_BYTES), Math.max(0, to - HEADER_BYTES));
      return Buffer.concat([head.subarray(from, to), samples]);
    },
  };
};
