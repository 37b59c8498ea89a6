import type { NewTranscriptSegment } from "@rurove/api-client/resources/transcript";
import { type KeptDatabase, type KeptSentence, keysOf, openKeptDatabase } from "./kept-database";

/** The meetings that this page records: it sends their sentences itself, and knows which are whole. */
const recordedHere = new Set<string>();

export const isSentHere = ({ sessionId }: KeptSentence): boolean => recordedHere.has(sessionId);

/** Says "left" when a recording of this page is over, whatever it has left here. */
export const endings = new EventTarget();

/** Stays open, so that what is kept and forgotten of a sentence happens in that order. */
let opened: Promise<KeptDatabase> | null = null;

async function ask<Answer>(work: (database: KeptDatabase) => Promise<Answer>): Promise<Answer | undefined> {
  opened ??= openKeptDatabase();
  try {
    return await work(await opened);
  } catch {
    // The next to ask tries again.
    opened = null;
  }
}

/** Sentences that are to be stored, or, as numbers, forgotten. */
type Change = KeptSentence | Pick<KeptSentence, "sessionId" | "seq">;
let changes: Change[] = [];
let writing: Promise<void> | null = null;

/** What comes while the disk is busy waits here and goes out together: transactions of their own would pile up. */
async function writeAll(): Promise<void> {
  while (changes.length > 0) {
    const all = changes;
    changes = [];
    await ask(async (database) => {
      const change = database.transaction("sentences", "readwrite");
      const written = all.map((sentence) =>
        "segment" in sentence
          ? change.store.put(sentence)
          : change.store.delete([sentence.sessionId, sentence.seq]),
      );
      // The page may be gone before it would see them done.
      change.commit();
      await Promise.all([...written, change.done]);
    });
  }
  writing = null;
}

function write(...news: readonly Change[]): void {
  changes.push(...news);
  writing ??= Promise.resolve().then(writeAll);
}

/**
 * Keeps the sentences that the service doesn't have yet on this computer, so that they outlive the page. Without it
 * the recording goes on all the same.
 */
export function createSentenceJournal(meeting: Pick<KeptSentence, "sessionId" | "memberId" | "recorderId">) {
  const { sessionId } = meeting;
  recordedHere.add(sessionId);
  return {
    keep(segment: NewTranscriptSegment) {
      write({ ...meeting, seq: segment.seq, segment });
    },
    /** As they are by now, in place of what was kept of them under these numbers. */
    keepWaiting(segments: readonly NewTranscriptSegment[], oldNumbers: readonly number[]) {
      write(
        ...oldNumbers.map((seq) => ({ sessionId, seq })),
        ...segments.map((segment) => ({ ...meeting, seq: segment.seq, segment })),
      );
    },
    forget(segments: readonly NewTranscriptSegment[]) {
      write(...segments.map(({ seq }) => ({ sessionId, seq })));
    },
    /** What an earlier page has left of this meeting. */
    async read(): Promise<NewTranscriptSegment[]> {
      await writing;
      const kept = await ask((database) => database.getAll("sentences", keysOf(sessionId)));
      return (kept ?? [])
        .filter(({ memberId }) => memberId === meeting.memberId)
        .map(({ segment }) => segment);
    },
    /** What is left is somebody else's to send. */
    close(): void {
      recordedHere.delete(sessionId);
      endings.dispatchEvent(new Event("left"));
    },
  };
}

export type SentenceJournal = ReturnType<typeof createSentenceJournal>;

/** These alone: others of the meeting may have come while they were sent. */
export async function forgetSentences(
  database: KeptDatabase,
  sessionId: string,
  segments: readonly NewTranscriptSegment[],
): Promise<void> {
  const { store, done } = database.transaction("sentences", "readwrite");
  for (const { seq } of segments) void store.delete([sessionId, seq]);
  await done;
}
