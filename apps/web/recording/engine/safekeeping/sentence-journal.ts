import type { NewTranscriptSegment } from "@rurove/api-client/resources/transcript";
import { type KeptDatabase, type KeptSentence, keysOf, openKeptDatabase } from "./kept-database";

/**
 * Keeps the sentences that the service doesn't have yet on this computer, so that they outlive the page. Without it
 * the recording goes on all the same.
 */
export function createSentenceJournal(meeting: Pick<KeptSentence, "sessionId" | "memberId" | "recorderId">) {
  const { sessionId } = meeting;
  const quietly = (work: (database: KeptDatabase) => Promise<unknown>) =>
    void openKeptDatabase()
      .then((database) => work(database).finally(() => database.close()))
      .catch(() => {});

  return {
    keep: (segment: NewTranscriptSegment) =>
      quietly((database) => database.put("sentences", { ...meeting, seq: segment.seq, segment })),
    forget(segments: readonly NewTranscriptSegment[]) {
      quietly((database) => forgetSentences(database, sessionId, segments));
    },
    /** What an earlier page has left of this meeting. */
    async read(): Promise<NewTranscriptSegment[]> {
      try {
        const database = await openKeptDatabase();
        const kept = await database.getAll("sentences", keysOf(sessionId));
        database.close();
        return kept.filter(({ memberId }) => memberId === meeting.memberId).map(({ segment }) => segment);
      } catch {
        return [];
      }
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
