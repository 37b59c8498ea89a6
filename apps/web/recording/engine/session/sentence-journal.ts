import { type ApiClient, ApiClientError } from "@rurove/api-client/create-client";
import { type NewTranscriptSegment, postTranscriptSegments } from "@rurove/api-client/resources/transcript";
import { type DBSchema, openDB } from "idb";

interface KeptSentence {
  sessionId: string;
  seq: number;
  memberId: string;
  recorderId: string | undefined;
  segment: NewTranscriptSegment;
}

interface Schema extends DBSchema {
  sentences: { key: [string, number]; value: KeptSentence };
}

const BATCH_SIZE = 500;
const GONE_STATUSES = [403, 404];

const open = () =>
  openDB<Schema>("rurove.recordings", 1, {
    upgrade: (database) => void database.createObjectStore("sentences", { keyPath: ["sessionId", "seq"] }),
  });

const ofSession = (sessionId: string) =>
  IDBKeyRange.bound([sessionId, Number.NEGATIVE_INFINITY], [sessionId, Number.POSITIVE_INFINITY]);

/**
 * Keeps the sentences that the service doesn't have yet on this computer, so that they outlive the page. Without it
 * the recording goes on all the same.
 */
export function createSentenceJournal(meeting: Pick<KeptSentence, "sessionId" | "memberId" | "recorderId">) {
  const { sessionId } = meeting;
  const quietly = (work: (database: Awaited<ReturnType<typeof open>>) => Promise<unknown>) =>
    void open()
      .then((database) => work(database).finally(() => database.close()))
      .catch(() => {});

  return {
    keep: (segment: NewTranscriptSegment) =>
      quietly((database) => database.put("sentences", { ...meeting, seq: segment.seq, segment })),
    forget(segments: readonly NewTranscriptSegment[]) {
      quietly(async (database) => {
        const { store, done } = database.transaction("sentences", "readwrite");
        for (const { seq } of segments) void store.delete([sessionId, seq]);
        await done;
      });
    },
    /** What an earlier page has left of this meeting. */
    async read(): Promise<NewTranscriptSegment[]> {
      try {
        const database = await open();
        const kept = await database.getAll("sentences", ofSession(sessionId));
        database.close();
        return kept.filter(({ memberId }) => memberId === meeting.memberId).map(({ segment }) => segment);
      } catch {
        return [];
      }
    },
  };
}

export type SentenceJournal = ReturnType<typeof createSentenceJournal>;

const RETRY_MS = 60_000;

/** Sends what earlier pages could not send any more, until the service has all of it. Answers with the way to stop. */
export function deliverKeptSentences(client: ApiClient, memberId: string): () => void {
  let timer: ReturnType<typeof setTimeout> | undefined;
  let isOver = false;
  const attempt = async () => {
    const isDone = await deliverAll(client, memberId).catch(() => true);
    if (!isDone && !isOver) timer = setTimeout(attempt, RETRY_MS);
  };
  void attempt();
  return () => {
    isOver = true;
    clearTimeout(timer);
  };
}

async function deliverAll(client: ApiClient, memberId: string): Promise<boolean> {
  const database = await open();
  const kept = (await database.getAll("sentences")).filter((sentence) => sentence.memberId === memberId);
  let isDone = true;
  for (const sessionId of new Set(kept.map((sentence) => sentence.sessionId))) {
    const sentences = kept.filter((sentence) => sentence.sessionId === sessionId);
    if (await deliver(client, sessionId, sentences)) await database.delete("sentences", ofSession(sessionId));
    else isDone = false;
  }
  database.close();
  return isDone;
}

async function deliver(
  client: ApiClient,
  sessionId: string,
  sentences: readonly KeptSentence[],
): Promise<boolean> {
  try {
    for (let from = 0; from < sentences.length; from += BATCH_SIZE) {
      const batch = sentences.slice(from, from + BATCH_SIZE);
      await postTranscriptSegments(client, {
        session_id: sessionId,
        segments: batch.map(({ segment }) => segment),
        recorder_id: batch[0]?.recorderId,
      });
    }
    return true;
  } catch (error) {
    // The meeting is gone. Anything else passes, also that somebody goes on recording it.
    return error instanceof ApiClientError && GONE_STATUSES.includes(error.status);
  }
}
