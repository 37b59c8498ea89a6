import type {
  TranscriptEditRequest,
  TranscriptSegment,
  TranscriptState,
} from "@rurove/api-client/resources/transcript";
import { replaceMatches } from "../sentence/find-match-ranges";
import { readTranscript } from "../speakers/transcript-view";

export interface TranscriptContent {
  transcript: TranscriptSegment[];
  state: TranscriptState | null;
}

/** Whether a transcript reads as a change wanted it: the answer to the change may have been lost. */
export function isCarriedOut(
  change: TranscriptEditRequest,
  before: TranscriptContent,
  now: TranscriptContent,
): boolean {
  const sentences = new Map(now.transcript.map((segment) => [segment.id, segment]));
  switch (change.kind) {
    case "edit":
      return sentences.get(change.segment_id)?.text_ja === change.text;
    case "revert":
      return sentences.get(change.segment_id)?.edited === false;
    case "cut":
    case "uncut":
      return change.segment_ids.every((id) => sentences.get(id)?.cut === (change.kind === "cut"));
    case "replace":
      return change.targets.every(
        ({ segment_id, expected_text }) =>
          sentences.get(segment_id)?.text_ja ===
          replaceMatches(expected_text, change.query, change.replacement),
      );
    case "speaker": {
      const { to, from, segment_ids } = change;
      const { labels } = viewOf(now);
      const ids = segment_ids ?? saidBy(from, before);
      return ids.every((id) => {
        const segment = sentences.get(id);
        if (!segment) return false;
        return "key" in to ? labels.keyOf(segment) === to.key : labels.of(segment).name === to.name;
      });
    }
    case "speaker_reset":
      return !now.state?.speakers.some(
        ({ key, given, merged_into }) => (key === change.key && given) || merged_into === change.key,
      );
  }
}

/** The sentences that read differently in two states of a transcript: other words, another speaker, or cut */
export function differences(one: TranscriptContent, other: TranscriptContent): string[] {
  const there = looks(other);
  return [...looks(one)].flatMap(([id, look]) => (there.get(id) === look ? [] : [id]));
}

function looks(content: TranscriptContent): Map<string, string> {
  const { labels } = viewOf(content);
  return new Map(
    content.transcript.map((segment) => {
      const { key, name } = labels.of(segment);
      return [segment.id, JSON.stringify([segment.text_ja, segment.cut, key, name])];
    }),
  );
}

const viewOf = ({ transcript, state }: TranscriptContent) => readTranscript(transcript, state, true);

function saidBy(key: string, content: TranscriptContent): string[] {
  const { labels } = viewOf(content);
  return content.transcript.filter((segment) => labels.keyOf(segment) === key).map(({ id }) => id);
}
