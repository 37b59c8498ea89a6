import type { TranscriptSegment } from "@rurove/api-client/resources/transcript";
import { cutRunKey, splitCutRuns } from "./cut-runs";
import {
  resolveSpeakerLabels,
  type SpeakerLabel,
  type SpeakerLabels,
  type SpeakerState,
} from "./resolve-speaker-labels";
import { groupSpeakerCards } from "./speaker-cards";

interface TranscriptCardRun {
  key: string;
  cut: boolean;
  ids: readonly string[];
  cards: readonly (readonly TranscriptSegment[])[];
}

/** A transcript as it is read: who says what, in cards, with what is cut apart. */
export interface TranscriptView {
  labels: SpeakerLabels;
  labelOf(segment: TranscriptSegment): SpeakerLabel;
  runs: readonly TranscriptCardRun[];
  positions: ReadonlyMap<string, number>;
}

export function readTranscript(
  segments: readonly TranscriptSegment[],
  speakers: SpeakerState | null,
  hasNames: boolean,
): TranscriptView {
  const { speaker_order } = speakers ?? {};
  const labels = resolveSpeakerLabels(segments, hasNames ? (speakers ?? {}) : { speaker_order });
  const runs = splitCutRuns(segments).map((run) => ({
    key: run.cut ? cutRunKey(run) : (run.segments[0]?.id ?? ""),
    cut: run.cut,
    ids: run.segments.map(({ id }) => id),
    cards: groupSpeakerCards(run.segments, labels.keyOf),
  }));
  return {
    labels,
    labelOf: hasNames && !labels.inUse ? withFileNames(segments, labels) : labels.of,
    runs,
    positions: new Map(segments.map(({ id }, index) => [id, index])),
  };
}

/** An imported file may name its speakers. */
function withFileNames(segments: readonly TranscriptSegment[], labels: SpeakerLabels) {
  const names = new Map<string, string>();
  for (const { speaker_key, source } of segments)
    if (source?.speaker_label && !names.has(speaker_key)) names.set(speaker_key, source.speaker_label);
  return (segment: TranscriptSegment): SpeakerLabel => {
    const label = labels.of(segment);
    return { ...label, name: label.name ?? names.get(segment.speaker_key) ?? null };
  };
}
