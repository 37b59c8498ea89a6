import { type KeptDatabase, type KeptOwner, type KeptSound, keysOf } from "../../kept-here/kept-database";
import { readKept } from "../../kept-here/write-kept";
import { holdsSound } from "../pcm/holds-sound";
import {
  BYTES_PER_MS,
  BYTES_PER_SAMPLE,
  frameEndMs,
  type PcmBytes,
  type PcmFrame,
  SAMPLES_PER_MS,
} from "../pcm/pcm-frame";
import { soundEndMs } from "./sound-journal";

/** As it comes while it is recorded. */
const FRAME_BYTES = 80 * BYTES_PER_MS;

/** What earlier pages of a member have left of a meeting's sound. */
export async function findKeptSound(sessionId: string, { userId }: KeptOwner) {
  const sounds = await readKept((database) => database.getAll("sound", keysOf(sessionId)));
  const found = (sounds ?? [])
    .filter((sound) => sound.userId === userId)
    .map(async (sound) => ({
      waitingUntil: sound.waitingUntil ?? [],
      endMs: await soundEndMs(sound),
      /** Without its silence, which would only cost the member's minutes. */
      async read(fromMs: number, untilMs: number): Promise<PcmFrame[]> {
        const frames = await readKept((database) => readSound(database, sound, fromMs));
        return (frames ?? []).filter(({ startMs }) => startMs < untilMs);
      },
    }));
  // What this page is about to record is still empty.
  return (await Promise.all(found)).filter(({ endMs }) => endMs > 0);
}

async function readSound(
  database: KeptDatabase,
  { sessionId, recordingId }: KeptSound,
  fromMs: number,
): Promise<PcmFrame[]> {
  const slices: { pcm: PcmBytes; startMs: number }[] = [];
  const { store } = database.transaction("slices");
  let cursor = await store.openCursor(keysOf(sessionId, recordingId), "prev");
  for (; cursor; cursor = await cursor.continue()) {
    const { pcm, offset } = cursor.value;
    const startMs = cursor.value.startMs + offset / BYTES_PER_MS;
    const known = Math.max(0, Math.floor((fromMs - startMs) * SAMPLES_PER_MS) * BYTES_PER_SAMPLE);
    if (known >= pcm.length) break;
    slices.unshift({ pcm: pcm.subarray(known), startMs: startMs + known / BYTES_PER_MS });
  }

  const frames: PcmFrame[] = [];
  const isLoud = slices.map(({ pcm }) => holdsSound(pcm));
  for (const [index, { pcm, startMs }] of slices.entries()) {
    // Words may begin just before their second, and end just after it.
    if (!isLoud.slice(Math.max(0, index - 1), index + 2).includes(true)) continue;
    for (let at = 0; at < pcm.length; at += FRAME_BYTES) {
      const piece = pcm.subarray(at, at + FRAME_BYTES);
      const last = frames.at(-1);
      frames.push({
        pcm: piece,
        // The times of parts are rounded, and no sound lies before what came before it.
        startMs: Math.max(startMs + at / BYTES_PER_MS, last ? frameEndMs(last) : 0),
        samples: piece.length / BYTES_PER_SAMPLE,
      });
    }
  }
  return frames;
}
