import type { PcmFrame } from "../pcm/pcm-frame";
import type { SoundJournal } from "../safekeeping/sound-journal";
import { createPartBuffer } from "./part-buffer";

/** Where the buffer ends is a whole number. */
const ROUNDED_MS = 1;

/**
 * Keeps sound that is not to be saved on this computer's disk all the same, as long as it lacks its words. Nobody sends
 * it anywhere. `buffer` has what is there already.
 */
export function createWordsShelf(journal: SoundJournal, buffer = createPartBuffer(journal)) {
  journal.note({ isOnlyForWords: true });
  leaveToDisk();

  function leaveToDisk(): void {
    for (const part of buffer.waiting) buffer.confirm(part);
  }

  return {
    journal,
    append({ pcm, startMs }: PcmFrame): void {
      // What nobody has understood comes again.
      if (startMs + ROUNDED_MS < buffer.endMs) return;
      buffer.append(pcm, startMs, 0);
      leaveToDisk();
    },
  };
}

export type WordsShelf = ReturnType<typeof createWordsShelf>;
