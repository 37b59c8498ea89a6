import { type KeptOwner, keysOf } from "../../kept-here/kept-database";
import { readRows } from "../../kept-here/read-kept";
import { readKeptSound } from "./read-kept-sound";
import { soundEndMs } from "./sound-journal";

/** What earlier pages of a member have left of a meeting's sound. */
export async function findKeptSound(sessionId: string, { userId }: KeptOwner) {
  const sounds = await readRows("sound", keysOf(sessionId));
  const found = (sounds ?? [])
    .filter((sound) => sound.userId === userId)
    .map(async (sound) => ({
      hasWords: sound.hasWords === true,
      waitingUntil: sound.waitingUntil ?? [],
      clock: sound.clock,
      endMs: await soundEndMs(sound),
      read: (fromMs: number, untilMs: number) => readKeptSound(sound, fromMs, untilMs),
    }));
  // What this page is about to record is still empty.
  return (await Promise.all(found)).filter(({ endMs }) => endMs > 0);
}
