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
  /** The sentences for those who only go by their time: the same list while nothing but words changes */
  heard: readonly TranscriptSegment[];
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
    heard: segments,
  };
}

/**
 * Reads a transcript again each time it was changed. Other words leave every sentence in its card: nothing moves under
 * whoever corrects them, and the length of the meeting makes no difference.
 */
export function createTranscriptReader(hasNames: boolean) {
  let last: ReadTranscript | null = null;
  return (segments: readonly TranscriptSegment[], speakers: SpeakerState | null): TranscriptView => {
    if (last?.segments !== segments || last.speakers !== speakers) {
      const hasOtherWords = last?.speakers === speakers && areSameTurns(last.segments, segments);
      const view = hasOtherWords
        ? withWords(last as ReadTranscript, segments)
        : readTranscript(segments, speakers, hasNames);
      last = { segments, speakers, view };
    }
    return last.view;
  };
}

interface ReadTranscript {
  segments: readonly TranscriptSegment[];
  speakers: SpeakerState | null;
  view: TranscriptView;
}

/** The same sentences by the same speakers, whatever their words */
const areSameTurns = (before: readonly TranscriptSegment[], now: readonly TranscriptSegment[]): boolean =>
  before.length === now.length &&
  before.every((old, place) => {
    const segment = now[place] as TranscriptSegment;
    return (
      old === segment ||
      (old.id === segment.id && old.speaker_key === segment.speaker_key && old.cut === segment.cut)
    );
  });

function withWords({ view }: ReadTranscript, segments: readonly TranscriptSegment[]): TranscriptView {
  let end = 0;
  const cardNow = (card: readonly TranscriptSegment[]) => {
    const start = end;
    end += card.length;
    return card.every((old, place) => old === segments[start + place]) ? card : segments.slice(start, end);
  };
  return { ...view, runs: view.runs.map((run) => ({ ...run, cards: run.cards.map(cardNow) })) };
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
