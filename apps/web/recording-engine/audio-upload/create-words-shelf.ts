import type { KeptOwner } from "../../kept-here/kept-database";
import type { PcmFrame } from "../pcm/pcm-frame";
import { createSoundJournal } from "../safekeeping/sound-journal";
import { createPartBuffer } from "./part-buffer";

/**
 * Keeps sound that is not to be saved on this computer's disk all the same, as long as it lacks its words. Nobody sends
 * it anywhere.
 */
export function createWordsShelf(owner: KeptOwner, sessionId: string, recorderId: string) {
  const recording = { recordingId: crypto.randomUUID(), idempotencyKey: recorderId, sessionId };
  const journal = createSoundJournal(owner, { ...recording, isOnlyForWords: true });
  const buffer = createPartBuffer(journal);
  return {
    journal,
    append({ pcm, startMs }: PcmFrame): void {
      buffer.append(pcm, startMs, 0);
      for (const part of buffer.waiting) buffer.confirm(part);
    },
  };
}

export type WordsShelf = ReturnType<typeof createWordsShelf>;
