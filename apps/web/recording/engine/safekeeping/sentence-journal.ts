import type { NewTranscriptSegment } from "@rurove/api-client/resources/transcript";
import { type KeptDatabase, type KeptSentence, keysOf, openKeptDatabase } from "./kept-database";

/** The meetings that this page records. */
const recordedHere = new Set<string>();

/** A sentence that nobody else may take for a whole one yet. */
export const isStillChanging = ({ sessionId, isWaiting }: KeptSentence): boolean =>
  isWaiting === true && recordedHere.has(sessionId);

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

/**
 * Keeps the sentences that the service doesn't have yet on this computer, so that they outlive the page. Without it
 * the recording goes on all the same.
 */
export function createSentenceJournal(meeting: Pick<KeptSentence, "sessionId" | "memberId" | "recorderId">) {
  const { sessionId } = meeting;
  recordedHere.add(sessionId);
  return {
    keep(segment: NewTranscriptSegment) {
      void ask((database) => database.put("sentences", { ...meeting, seq: segment.seq, segment }));
    },
    /** As they are by now, in place of what was kept of them under these numbers. */
    keepWaiting(segments: readonly NewTranscriptSegment[], oldNumbers: readonly number[]) {
      void ask(async (database) => {
        const { store, done } = database.transaction("sentences", "readwrite");
        for (const seq of oldNumbers) void store.delete([sessionId, seq]);
        for (const segment of segments)
          void store.put({ ...meeting, seq: segment.seq, segment, isWaiting: true });
        await done;
      });
    },
    forget(segments: readonly NewTranscriptSegment[]) {
      void ask((database) => forgetSentences(database, sessionId, segments));
    },
    /** What an earlier page has left of this meeting. */
    async read(): Promise<NewTranscriptSegment[]> {
      const kept = await ask((database) => database.getAll("sentences", keysOf(sessionId)));
      return (kept ?? [])
        .filter(({ memberId }) => memberId === meeting.memberId)
        .map(({ segment }) => segment);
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
