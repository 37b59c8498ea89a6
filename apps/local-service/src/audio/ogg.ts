import { setImmediate } from "node:timers/promises";
import { createOggEncoder } from "wasm-media-encoders";
import { SAMPLE_BYTES, SAMPLE_RATE, type Sound } from "./sound";

const QUALITY = 2;
const SLICE_BYTES = 5 * SAMPLE_RATE * SAMPLE_BYTES;

/** Ogg Vorbis of a whole recording; other requests are served in between. */
export async function encodeOgg(sound: Sound): Promise<Buffer> {
  const encoder = await createOggEncoder();
  encoder.configure({ sampleRate: SAMPLE_RATE, channels: 1, vbrQuality: QUALITY });
  const pages: Buffer[] = [];
  for (let from = 0; from < sound.length; from += SLICE_BYTES) {
    const slice = Buffer.from(await sound.read(from, Math.min(sound.length, from + SLICE_BYTES)));
    const samples = new Float32Array(slice.length / SAMPLE_BYTES);
    for (let at = 0; at < samples.length; at += 1)
      samples[at] = slice.readInt16LE(at * SAMPLE_BYTES) / 32_768;
    // The encoder answers with its own memory, which the next call overwrites.
    pages.push(Buffer.from(encoder.encode([samples])));
    await setImmediate();
  }
  pages.push(Buffer.from(encoder.finalize()));
  return Buffer.concat(pages);
}
