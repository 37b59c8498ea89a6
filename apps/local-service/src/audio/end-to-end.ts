import type { Sound } from "./sound";

/** Several sounds as one. */
export const endToEnd = (sounds: readonly Sound[]): Sound => ({
  length: sounds.reduce((sum, { length }) => sum + length, 0),
  async read(from, to) {
    const parts: Uint8Array[] = [];
    let start = 0;
    for (const sound of sounds) {
      const [first, last] = [Math.max(from, start) - start, Math.min(to, start + sound.length) - start];
      if (last > first) parts.push(await sound.read(first, last));
      start += sound.length;
    }
    return Buffer.concat(parts);
  },
});
