import { frameEndMs, type PcmFrame, SAMPLES_PER_MS } from "../pcm/pcm-frame";
import { withoutHead } from "../pcm/pcm-frame-queue";
import type { StoredSound } from "../safekeeping/read-kept-sound";

/**
 * A stretch of sound that waits for its words: its beginning may lie on the disk, its end in memory. Nobody else knows
 * where it lies.
 */
export function createHeldSound(onUnreadable: () => void) {
  let stored: StoredSound | null = null;
  /** What comes after that. */
  const latest: PcmFrame[] = [];
  /** What is to be sent next: `latest`, or some seconds from the disk. */
  let frames = latest;
  /** The index of the next frame to send. */
  let next = 0;
  /** Gives more from the disk; null once `latest` has its turn. */
  let pages: ReturnType<StoredSound["read"]> | null = null;
  let isTurning = false;
  /** Where that ends which has come from the disk. */
  let readUntilMs = 0;
  let sentUntilMs = 0;

  const positionMs = (): number => frames[next]?.startMs ?? (pages ? readUntilMs : endMs());
  const endMs = (): number => latest.slice(-1).map(frameEndMs)[0] ?? stored?.endMs ?? 0;

  function readFrom({ read, endMs }: StoredSound, ms: number): void {
    pages = read(ms, endMs);
    isTurning = false;
    frames = [];
    next = 0;
    readUntilMs = ms;
  }

  async function turnPage(book: NonNullable<typeof pages>): Promise<void> {
    isTurning = true;
    const page = await book.next().catch(() => ({ done: true, value: null }) as const);
    // Somebody may have gone back meanwhile.
    if (book !== pages) return;
    isTurning = false;
    if (page.value === null) onUnreadable();
    if (page.done) pages = null;
    frames = page.done ? latest : (page.value ?? []);
    next = 0;
    readUntilMs = Math.max(readUntilMs, ...frames.slice(-1).map(frameEndMs));
  }

  return {
    /** What joins the end, and was just said. */
    append: (more: readonly PcmFrame[]): void => void latest.push(...more),
    /** What joins the end, and lies on the disk. False when something else has come after that. */
    appendStored(more: StoredSound): boolean {
      if (latest.length > 0) return false;
      const fromMs = pages ? positionMs() : more.startMs;
      stored = { ...more, startMs: stored?.startMs ?? more.startMs };
      readFrom(stored, fromMs);
      return true;
    },

    get next(): PcmFrame | undefined {
      const frame = frames[next];
      if (!frame && pages && !isTurning) void turnPage(pages);
      // On the disk times are rounded, and no sound lies before what came before it.
      return frame && { ...frame, startMs: Math.max(frame.startMs, sentUntilMs) };
    },
    sent(): void {
      const frame = frames[next];
      if (frame) sentUntilMs = Math.max(frame.startMs, sentUntilMs) + frame.samples / SAMPLES_PER_MS;
      next += 1;
    },
    /** Where in the meeting that lies which is to be sent next. */
    positionMs,
    /** Of what hasn't been sent. */
    leftMs(): number {
      const onDiskMs = pages && stored ? Math.max(0, stored.endMs - positionMs()) : 0;
      const inMemory = pages ? latest : latest.slice(next);
      return onDiskMs + inMemory.reduce((sum, { samples }) => sum + samples, 0) / SAMPLES_PER_MS;
    },
    endMs,
    /** Goes back to the given time of the meeting, never on to it. */
    rewind(ms: number): void {
      if (ms >= positionMs()) return;
      sentUntilMs = 0;
      const startMs = frames[0]?.startMs ?? Number.POSITIVE_INFINITY;
      // What the disk is being asked for would take the place of these frames.
      if (stored && (isTurning || ms < Math.min(startMs, stored.endMs))) {
        readFrom(stored, Math.max(ms, stored.startMs));
        return;
      }
      const index = frames.findIndex((frame) => frameEndMs(frame) > ms);
      const frame = frames[index];
      if (!frame || index >= next) return;
      const cut = Math.max(0, Math.floor((ms - frame.startMs) * SAMPLES_PER_MS));
      if (cut > 0) frames[index] = withoutHead(frame, cut);
      next = index;
    },
  };
}

export type HeldSound = ReturnType<typeof createHeldSound>;
