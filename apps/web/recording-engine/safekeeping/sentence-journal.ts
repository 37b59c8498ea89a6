import type { NewTranscriptSegment } from "@rurove/api-client/resources/transcript";
import { type KeptOwner, type KeptSentence, keysOf } from "../../kept-here/kept-database";
import { readRows } from "../../kept-here/read-kept";
import { writeKept } from "../../kept-here/write-kept";

/** The meetings that this page records: it sends their sentences itself, and knows which are whole. */
const recordedHere = new Set<string>();

export const isSentHere = ({ sessionId }: Pick<KeptSentence, "sessionId">): boolean =>
  recordedHere.has(sessionId);

/** Says "left" when a recording of this page is over, whatever it has left here. */
export const endings = new EventTarget();

/**
 * Keeps the sentences that the service doesn't have yet on this computer, so that they outlive the page. Without it
 * the recording goes on all the same.
 */
export function createSentenceJournal(
  { userId, orgId }: KeptOwner,
  { sessionId, recorderId }: Pick<KeptSentence, "sessionId" | "recorderId">,
) {
  recordedHere.add(sessionId);

  /** `forgotten` goes first: the others may have taken its numbers. */
  function change(forgotten: readonly number[], kept: readonly NewTranscriptSegment[]): Promise<boolean> {
    const meeting = { userId, orgId, sessionId, recorderId, keptAt: Date.now() };
    return writeKept((stores) => {
      const sentences = stores.objectStore("sentences");
      return [
        ...forgotten.map((seq) => sentences.delete([sessionId, seq])),
        ...kept.map((segment) => sentences.put({ ...meeting, seq: segment.seq, segment })),
      ];
    });
  }

  return {
    /** Answers whether the disk has it. */
    keep: (segment: NewTranscriptSegment) => change([], [segment]),
    /** As they are by now, in place of what was kept of them under these numbers. */
    keepWaiting: (segments: readonly NewTranscriptSegment[], oldNumbers: readonly number[]) =>
      void change(oldNumbers, segments),
    forget: (segments: readonly NewTranscriptSegment[]) => void forgetSentences(sessionId, segments),
    /** What an earlier page has left of this meeting. */
    async read(): Promise<NewTranscriptSegment[]> {
      const kept = await readRows("sentences", keysOf(sessionId));
      return (kept ?? []).filter((sentence) => sentence.userId === userId).map(({ segment }) => segment);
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
export const forgetSentences = (
  sessionId: string,
  segments: readonly NewTranscriptSegment[],
): Promise<boolean> =>
  writeKept((stores) => segments.map(({ seq }) => stores.objectStore("sentences").delete([sessionId, seq])));
