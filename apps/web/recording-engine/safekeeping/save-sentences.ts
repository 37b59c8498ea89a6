import type { ApiClient } from "@rurove/api-client/create-client";
import { getMinutesReview } from "@rurove/api-client/resources/minutes";
import { type NewTranscriptSegment, postTranscriptSegments } from "@rurove/api-client/resources/transcript";
import { refusalOf } from "../../service/refusal";

/** Also after others have taken the recording: then beside what they save, who count up from the same numbers. */
export async function saveSentences(
  client: ApiClient,
  session_id: string,
  segments: readonly NewTranscriptSegment[],
  recorder_id?: string,
): Promise<{ translation_refused?: boolean }> {
  if (segments.length === 0) return {};
  try {
    return await postTranscriptSegments(client, {
      session_id,
      segments: [...segments],
      ...(recorder_id && { recorder_id }),
    });
  } catch (error) {
    if (!recorder_id || refusalOf(error).kind !== "conflict") throw error;
    try {
      const unstored = await findUnstored(client, session_id, segments);
      const aside = unstored.map((segment) => ({ ...segment, seq: numberAside(recorder_id, segment.seq) }));
      return await saveSentences(client, session_id, aside);
    } catch {
      // Whatever is refused here, the meeting is still there, and the sentences must be kept.
      throw error;
    }
  }
}

const RANGE = 500_000;
const RANGES = 4000;

/** So far up that no recording counts there, and the same at every try. */
function numberAside(recorderId: string, seq: number): number {
  // Whoever goes on after such a number counts in its range: the next time it must be another one.
  const name = `${recorderId} ${Math.floor(seq / RANGE)}`;
  const range = [...name].reduce((sum, letter) => (sum * 31 + letter.charCodeAt(0)) % RANGES, 0);
  return (range + 1) * RANGE + (seq % RANGE);
}

/** Those that the service doesn't have under any number: the answer to a request may have been lost. */
export async function findUnstored(
  client: ApiClient,
  sessionId: string,
  segments: readonly NewTranscriptSegment[],
): Promise<NewTranscriptSegment[]> {
  const { transcript } = await getMinutesReview(client, sessionId);
  const stored = new Set(
    transcript.map((segment) => nameOf({ ...segment, text_ja: segment.original_text ?? segment.text_ja })),
  );
  return segments.filter((segment) => !stored.has(nameOf(segment)));
}

/** What tells two sentences apart when their numbers can't: nobody begins two of them at the same moment. */
const nameOf = ({
  speaker_key,
  t_start_ms,
  text_ja,
}: Pick<NewTranscriptSegment, "speaker_key" | "t_start_ms" | "text_ja">): string =>
  `${speaker_key} ${t_start_ms ?? text_ja}`;
