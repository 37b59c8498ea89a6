import type { MinutesItem } from "@rurove/api-client/resources/minutes";
import type { TranscriptSegment } from "@rurove/api-client/resources/transcript";

export interface EvidenceSource {
  /** Of the meeting; null where no times are known */
  second: number | null;
  speaker: string;
  segmentId: string;
  quote: string;
}

export const evidenceSourcesOf = (
  segments: readonly TranscriptSegment[],
  items: readonly Pick<MinutesItem, "evidence_quotes">[],
): EvidenceSource[] =>
  segments.map(({ id, t_start_ms, speaker_key, text_ja }) => ({
    second: t_start_ms === null ? null : Math.floor(t_start_ms / 1000),
    speaker: speaker_key,
    segmentId: id,
    quote: items.find(({ evidence_quotes }) => evidence_quotes[id])?.evidence_quotes[id] ?? text_ja,
  }));

export const speakerKeysInOrder = (
  segments: readonly Pick<TranscriptSegment, "speaker_key">[],
  speakerOrder: readonly string[],
): string[] => [...new Set([...speakerOrder, ...segments.map(({ speaker_key }) => speaker_key)])];
