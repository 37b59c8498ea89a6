import { getDesktopBridge } from "../../desktop/bridge";
import { type KeptOwner, type KeptSlice, type KeptSound, keysOf } from "../../kept-here/kept-database";
import { readRow, readRows } from "../../kept-here/read-kept";
import { PLEDGE } from "../../kept-here/unkept-since";
import { writeKept } from "../../kept-here/write-kept";
import { BYTES_PER_MS, joinPcm, type PcmBytes } from "../pcm/pcm-frame";

/** As much sound as may be lost with the page. */
const SLICE_BYTES = 1000 * BYTES_PER_MS;
/** As many slices as the memory can do without. */
const MAX_REFUSED = 360;

/** What this page records itself is not what an earlier one has left. */
const recordedHere = new Set<string>();

export const isRecordedHere = ({ recordingId }: KeptSound): boolean => recordedHere.has(recordingId);

interface Stretch {
  sequence: number;
  startMs: number;
  endMs: number;
  /** The disk has taken it at no try. */
  isRefused?: true;
}

const startOf = ({ startMs, offset }: Pick<KeptSlice, "startMs" | "offset">): number =>
  startMs + offset / BYTES_PER_MS;

/** For whoever goes on with it. */
export type SoundNews = Partial<
  Pick<KeptSound, "waitingUntil" | "recognition" | "clock" | "isStopped" | "isOnlyForWords" | "isUndecided">
>;

export type PartPlace = Pick<KeptSlice, "sequence" | "startMs" | "epoch">;

/**
 * Keeps the sound of a meeting on this computer until the service has made a recording of it: all of it, because the
 * service gives up a recording that nobody finishes within an hour. Nobody waits for the disk, and without it the
 * recording goes on all the same.
 */
export function createSoundJournal(
  { userId, orgId }: KeptOwner,
  recording: Pick<KeptSound, "recordingId" | "idempotencyKey" | "sessionId">,
) {
  const { sessionId, recordingId } = recording;
  let sound: KeptSound = { userId, orgId, ...recording, keptAt: 0 };
  /** Belongs to one part, and is not written yet. */
  let slice: (PartPlace & { offset: number }) | null = null;
  let pieces: PcmBytes[] = [];
  let bytes = 0;
  /** Where slices lie that are not on the disk, or not yet. */
  const unwritten = new Set<Stretch>();
  /** Those that found no room there, the newest last. */
  let refused: { stretch: Stretch; kept: KeptSlice }[] = [];
  let isRefusing = false;
  let endMs = 0;
  recordedHere.add(recordingId);
  note({});
  pledge(true);

  function note(news: SoundNews): void {
    sound = { ...sound, ...news, keptAt: Date.now() };
    const now = sound;
    void writeKept((stores) => [stores.objectStore("sound").put(now)]);
  }

  /** Is taken back where the disk takes nothing more. */
  function pledge(isKept: boolean): void {
    void getDesktopBridge()?.markUnkept({ recordingId, isUnkept: !isKept });
    const none = { epoch: 0, startMs: 0, offset: 0, pcm: new Uint8Array() };
    void writeKept((stores) => {
      const slices = stores.objectStore("slices");
      return [
        isKept
          ? slices.put({ sessionId, recordingId, sequence: PLEDGE, ...none })
          : slices.delete(keysOf(sessionId, recordingId, PLEDGE)),
      ];
    });
  }

  async function write(stretch: Stretch, kept: KeptSlice): Promise<void> {
    sound = { ...sound, keptAt: Date.now(), writtenUntilMs: Math.floor(stretch.endMs) };
    const now = sound;
    // Both or none: a slice whose sound nobody knows would stay for ever.
    const isWritten = await writeKept((stores) => [
      stores.objectStore("sound").put(now),
      stores.objectStore("slices").put(kept),
    ]);
    if (isWritten) {
      unwritten.delete(stretch);
      isRefusing = refused.length > 0;
      tryAgain();
      return;
    }
    isRefusing = true;
    stretch.isRefused = true;
    refused = [...refused, { stretch, kept }].slice(-MAX_REFUSED);
  }

  /** There may be room again. */
  function tryAgain(): void {
    const first = refused.shift();
    if (first) void write(first.stretch, first.kept);
  }

  function flush(): void {
    tryAgain();
    if (!slice) return;
    const kept = { sessionId, recordingId, ...slice, pcm: joinPcm(pieces) };
    const stretch = { sequence: slice.sequence, startMs: startOf(slice), endMs };
    slice = null;
    pieces = [];
    bytes = 0;
    unwritten.add(stretch);
    void write(stretch, kept);
  }

  return {
    /** The next piece of a part, which begins at this byte of it. */
    keep(part: PartPlace, offset: number, pcm: PcmBytes): void {
      slice ??= { ...part, offset };
      pieces.push(pcm);
      bytes += pcm.length;
      endMs = startOf(slice) + bytes / BYTES_PER_MS;
      if (bytes >= SLICE_BYTES) flush();
    },
    /** The part is complete, or somebody needs room in memory. */
    flush,
    /** Whether the disk has all of a complete part, so that nobody else needs to hold it. */
    holds: (sequence: number): boolean => [...unwritten].every((stretch) => stretch.sequence !== sequence),
    /** The disk takes nothing more, for now. */
    get isRefusing(): boolean {
      return isRefusing;
    },
    /** Whether the disk has refused some of a part. */
    refuses: (sequence: number): boolean =>
      [...unwritten].some((stretch) => stretch.sequence === sequence && stretch.isRefused),
    /** Up to where in the meeting the disk has everything from the given time on. */
    heldUntilMs(fromMs: number): number {
      const missing = [...unwritten].filter((stretch) => stretch.endMs > fromMs);
      return Math.min(slice ? startOf(slice) : endMs, ...missing.map(({ startMs }) => startMs));
    },
    /** Tells a later page whether this computer has all that was said, if this one is killed. */
    pledge,
    /** Finds it on the disk. */
    place: recording,
    read: (sequence: number) => readPart(sound, sequence),
    note,
    /** The service has it, or nobody wants it. */
    forget(): void {
      slice = null;
      void forgetSound(sound).then(() => recordedHere.delete(recordingId));
    },
    /** Leaves it to a later page. */
    close(): void {
      flush();
      recordedHere.delete(recordingId);
    },
  };
}

export type SoundJournal = ReturnType<typeof createSoundJournal>;

export type SoundPlace = Pick<KeptSound, "sessionId" | "recordingId">;

export const forgetSound = ({ sessionId, recordingId }: SoundPlace): Promise<boolean> =>
  writeKept((stores) => [
    stores.objectStore("sound").delete([sessionId, recordingId]),
    stores.objectStore("slices").delete(keysOf(sessionId, recordingId)),
  ]);

/** What this computer has of a part. A slice that is missing among the others is silent, and costs only itself. */
export async function readPart({ sessionId, recordingId }: SoundPlace, sequence: number) {
  const slices = (await readRows("slices", keysOf(sessionId, recordingId, sequence))) ?? [];
  const [first] = slices;
  const last = slices.at(-1);
  if (!first || !last) return null;
  const pcm = new Uint8Array(last.offset + last.pcm.length);
  for (const slice of slices) pcm.set(slice.pcm, slice.offset);
  return { startMs: first.startMs, epoch: first.epoch, pcm };
}

/** Where the sound ends in the meeting. */
export async function soundEndMs({ sessionId, recordingId }: SoundPlace): Promise<number> {
  const last = await readRow("slices", keysOf(sessionId, recordingId), "prev");
  return last ? Math.floor(last.startMs + (last.offset + last.pcm.length) / BYTES_PER_MS) : 0;
}
