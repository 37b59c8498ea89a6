import {
  SPEAKER_UNKNOWN,
  type TranscriptSegment,
  type TranscriptState,
} from "@rurove/api-client/resources/transcript";

export interface SpeakerLabel {
  key: string;
  /** Null for sentences without a known speaker */
  number: number | null;
  name: string | null;
}

/** What members have said about who speaks */
export type SpeakerState = Partial<Omit<TranscriptState, "cut_ranges_ms">>;

export interface SpeakerLabels {
  /** Somebody has named, merged or moved speakers; before that only the recognition has numbered them. */
  inUse: boolean;
  keyOf(segment: Pick<TranscriptSegment, "id" | "speaker_key">): string;
  of(segment: Pick<TranscriptSegment, "id" | "speaker_key">): SpeakerLabel;
  numberOf(key: string): number | null;
}

/** Who said what, after all naming, merging and moving. */
export function resolveSpeakerLabels(
  segments: readonly TranscriptSegment[],
  { speakers = [], speaker_overrides = {}, speaker_order = [] }: SpeakerState,
): SpeakerLabels {
  const rows = new Map(speakers.map((row) => [row.key, row]));
  const inUse = speakers.length > 0 || Object.keys(speaker_overrides).length > 0;

  const resolved = new Map<string, string>();
  const followMerges = (key: string): string => {
    const known = resolved.get(key);
    if (known !== undefined) return known;
    const seen = new Set([key]);
    let last = key;
    for (let next = rows.get(key)?.merged_into; next && !seen.has(next); next = rows.get(next)?.merged_into) {
      seen.add(next);
      last = next;
    }
    resolved.set(key, last);
    return last;
  };
  const keyOf: SpeakerLabels["keyOf"] = ({ id, speaker_key }) =>
    inUse ? followMerges(speaker_overrides[id] ?? speaker_key) : speaker_key;

  const numbers = new Map(speakers.flatMap(({ key, number }) => (number === null ? [] : [[key, number]])));
  const taken = new Set(numbers.values());
  const give = (key: string, from: number): void => {
    if (numbers.has(key) || key === SPEAKER_UNKNOWN) return;
    let number = from;
    while (taken.has(number)) number += 1;
    numbers.set(key, number);
    taken.add(number);
  };
  for (const key of speaker_order) give(key, 1);
  for (const segment of segments) {
    const key = keyOf(segment);
    if (!numbers.has(key)) give(key, Math.max(0, ...taken) + 1);
  }

  const numberOf = (key: string) => numbers.get(key) ?? null;
  const labels = new Map<string, SpeakerLabel>();
  return {
    inUse,
    keyOf,
    numberOf,
    of(segment) {
      const key = keyOf(segment);
      const label = labels.get(key) ?? { key, number: numberOf(key), name: rows.get(key)?.name ?? null };
      labels.set(key, label);
      return label;
    },
  };
}
