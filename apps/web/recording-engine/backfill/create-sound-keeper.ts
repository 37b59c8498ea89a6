import type { HeldAudioState } from "../live-recording";
import { frameEndMs, type PcmFrame } from "../pcm/pcm-frame";
import type { PcmFrameQueue } from "../pcm/pcm-frame-queue";
import type { SavedSound } from "../session/saved-sound";
import type { Backfill } from "./create-backfill";

interface Options {
  queue: PcmFrameQueue;
  backfill: Pick<Backfill, "addStored">;
  savedSound: Pick<SavedSound, "storedFrom" | "keepForWords">;
  /** Whether anything takes the sound now. */
  isConnected: () => boolean;
  reportHeld: (state: HeldAudioState) => void;
}

/**
 * Keeps every piece of sound until it is clear who gets it. What waits longer than the memory has room for lies on the
 * disk by then, and gets its words from there. Answers false when there is no room either.
 */
export function createSoundKeeper({ queue, backfill, savedSound, isConnected, reportHeld }: Options) {
  let isFull = false;
  let wasConnected = true;

  function makeRoom(): boolean {
    const stored = queue.next && savedSound.storedFrom(queue.next.startMs);
    const last = stored && queue.takeUntil(stored.endMs).at(-1);
    if (!last) return false;
    backfill.addStored({ ...stored, endMs: frameEndMs(last) });
    return true;
  }

  return (frame: PcmFrame): boolean => {
    if (!isConnected()) savedSound.keepForWords(wasConnected ? [...queue.backlog, frame] : [frame]);
    wasConnected = isConnected();
    const isKept = queue.push(frame) || (makeRoom() && queue.push(frame));
    if (!isKept && !isFull) reportHeld("full");
    else if (isKept && isFull) reportHeld(isConnected() ? "catching-up" : "holding");
    isFull = !isKept;
    return isKept;
  };
}
