import { BYTES_PER_MS, joinPcm, type PcmBytes } from "../pcm/pcm-frame";
import { type KeptDatabase, type KeptSlice, type KeptSound, keysOf, openKeptDatabase } from "./kept-database";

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
  given: Pick<KeptSound, "recordingId" | "idempotencyKey" | "sessionId" | "memberId">,
) {
  const { recordingId } = given;
  const sound: KeptSound = { ...given, keptAt: 0, confirmed: 0 };
  /** Stays open: a page that is being left has no time to open it. */
  const opened = openKeptDatabase();
  /** Belongs to one part, and is not written yet. */
  let slice: (PartPlace & { offset: number }) | null = null;
  let pieces: PcmBytes[] = [];
  let bytes = 0;
  let written: Promise<unknown> = Promise.resolve();
  recordedHere.add(recordingId);
  note({});

  function quietly(work: (database: KeptDatabase) => Promise<unknown>): Promise<unknown> {
    return opened.then(work).catch(() => {});
  }

  function write(): void {
    if (!slice) return;
    const kept = { recordingId, ...slice, pcm: joinPcm(pieces) };
    slice = null;
    pieces = [];
    bytes = 0;
    written = quietly((database) => database.put("slices", kept));
  }

  function note(news: Partial<Pick<KeptSound, "confirmed" | "waitingUntil">>): void {
    Object.assign(sound, news, { keptAt: Date.now() });
    void quietly((database) => database.put("sound", sound));
  }

  function close(): void {
    recordedHere.delete(recordingId);
    void quietly(async (database) => database.close());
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
      void quietly((database) => forgetSound(database, recordingId)).then(close);
    },
    /** Leaves it to a later page. */
    close,
  };
}

export type SoundJournal = ReturnType<typeof createSoundJournal>;

export async function forgetSound(database: KeptDatabase, recordingId: string): Promise<void> {
  const change = database.transaction(["sound", "slices"], "readwrite");
  void change.objectStore("sound").delete(recordingId);
  void change.objectStore("slices").delete(keysOf(recordingId));
  // A page that is being left won't be there to see them done.
  change.commit();
  await change.done;
}

/** Where the sound ends in the meeting. */
export async function soundEndMs(database: KeptDatabase, recordingId: string): Promise<number> {
  const last = await database.transaction("slices").store.openCursor(keysOf(recordingId), "prev");
  if (!last) return 0;
  const { startMs, offset, pcm } = last.value;
  return Math.floor(startMs + (offset + pcm.length) / BYTES_PER_MS);
}
