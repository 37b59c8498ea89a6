import { type KeptOwner, type KeptSlice, type KeptSound, keysOf } from "../../kept-here/kept-database";
import { readKept, writeKept } from "../../kept-here/write-kept";
import { BYTES_PER_MS, joinPcm, type PcmBytes } from "../pcm/pcm-frame";

/** As much sound as may be lost with the page. */
const SLICE_BYTES = 1000 * BYTES_PER_MS;

/** What this page records itself is not what an earlier one has left. */
const recordedHere = new Set<string>();

export const isRecordedHere = ({ recordingId }: KeptSound): boolean => recordedHere.has(recordingId);

type PartPlace = Pick<KeptSlice, "sequence" | "startMs" | "epoch">;

/**
 * Keeps the sound of a meeting on this computer until the service has made a recording of it: all of it, because the
 * service gives up a recording that nobody finishes within an hour. Without it the recording goes on all the same.
 */
export function createSoundJournal(
  { userId, orgId }: KeptOwner,
  recording: Pick<KeptSound, "recordingId" | "idempotencyKey" | "sessionId">,
) {
  const { sessionId, recordingId } = recording;
  let sound: KeptSound = { userId, orgId, ...recording, keptAt: 0, confirmed: 0 };
  /** Belongs to one part, and is not written yet. */
  let slice: (PartPlace & { offset: number }) | null = null;
  let pieces: PcmBytes[] = [];
  let bytes = 0;
  let written: Promise<unknown> = Promise.resolve();
  recordedHere.add(recordingId);
  note({});

  function write(): void {
    if (!slice) return;
    const kept = { sessionId, recordingId, ...slice, pcm: joinPcm(pieces) };
    slice = null;
    pieces = [];
    bytes = 0;
    const now = { ...sound, keptAt: Date.now() };
    // Both or none: a slice whose sound nobody knows would stay for ever.
    written = writeKept((stores) => [
      stores.objectStore("sound").put(now),
      stores.objectStore("slices").put(kept),
    ]);
  }

  function note(news: Partial<Pick<KeptSound, "confirmed" | "waitingUntil">>): void {
    sound = { ...sound, ...news, keptAt: Date.now() };
    const now = sound;
    void writeKept((stores) => [stores.objectStore("sound").put(now)]);
  }

  function close(): void {
    recordedHere.delete(recordingId);
  }

  return {
    /** The next piece of a part, which begins at this byte of it. */
    keep(part: PartPlace, offset: number, pcm: PcmBytes): void {
      if (slice?.sequence !== part.sequence) write();
      slice ??= { ...part, offset };
      pieces.push(pcm);
      bytes += pcm.length;
      if (bytes >= SLICE_BYTES) write();
    },
    /** Before a part is sent, so that no later page takes a piece of it for the whole. */
    async settle(): Promise<void> {
      write();
      await written;
    },
    note,
    /** The service has it, or nobody wants it. */
    forget(): void {
      slice = null;
      void forgetSound(sound).then(close);
    },
    /** Leaves it to a later page. */
    close,
  };
}

export type SoundJournal = ReturnType<typeof createSoundJournal>;

type SoundPlace = Pick<KeptSound, "sessionId" | "recordingId">;

export const forgetSound = ({ sessionId, recordingId }: SoundPlace): Promise<boolean> =>
  writeKept((stores) => [
    stores.objectStore("sound").delete([sessionId, recordingId]),
    stores.objectStore("slices").delete(keysOf(sessionId, recordingId)),
  ]);

/** Where the sound ends in the meeting. */
export async function soundEndMs({ sessionId, recordingId }: SoundPlace): Promise<number> {
  const last = await readKept(async (database) => {
    const { store } = database.transaction("slices");
    return (await store.openCursor(keysOf(sessionId, recordingId), "prev"))?.value;
  });
  return last ? Math.floor(last.startMs + (last.offset + last.pcm.length) / BYTES_PER_MS) : 0;
}
