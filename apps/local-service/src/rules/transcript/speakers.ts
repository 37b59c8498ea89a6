import { SPEAKER_UNKNOWN } from "@rurove/api-client/resources/transcript";
import type { Segment, TranscriptContent } from "../../store/records/meetings";

export interface SpeakerLabel {
  key: string;
  /** Given by a member, or the label of an imported file. */
  name: string | null;
  number: number | null;
}

/** The keys that the recognition gave, by first appearance. */
export const speakerOrder = ({ segments }: Pick<TranscriptContent, "segments">): string[] => [
  ...new Set(segments.map(({ speaker_key }) => speaker_key)),
];

/** Who says a sentence, after all naming and merging; numbers are those that the members see. */
export function speakerLabels(transcript: TranscriptContent): (segment: Segment) => SpeakerLabel {
  const rows = new Map(transcript.speakers.map((row) => [row.key, row]));

  const keyOf = ({ id, speaker_key }: Segment): string => {
    const seen = new Set<string>();
    let key = transcript.speaker_overrides[id] ?? speaker_key;
    for (
      let next: string | null | undefined = key;
      next && !seen.has(next);
      next = rows.get(next)?.merged_into
    ) {
      seen.add(next);
      key = next;
    }
    return key;
  };

  const numbers = new Map<string, number>();
  for (const { key, number } of transcript.speakers) if (number !== null) numbers.set(key, number);
  const taken = new Set(numbers.values());
  let next = 1;
  for (const key of speakerOrder(transcript)) {
    if (numbers.has(key) || key === SPEAKER_UNKNOWN) continue;
    while (taken.has(next)) next += 1;
    numbers.set(key, next);
    taken.add(next);
  }

  return (segment) => {
    const key = keyOf(segment);
    return {
      key,
      name: rows.get(key)?.name ?? segment.source?.speaker_label ?? null,
      number: numbers.get(key) ?? null,
    };
  };
}
