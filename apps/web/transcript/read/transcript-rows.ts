import type { TranscriptSegment } from "@rurove/api-client/resources/transcript";
import type { SpeakerLabel } from "../speakers/resolve-speaker-labels";
import type { TranscriptView } from "../speakers/transcript-view";

/** One sentence with everything that its looks depend on */
export interface SaidSentence {
  segment: TranscriptSegment;
  /** Its number among the statements behind what is selected */
  evidence: number | null;
  /** How it stood when the minutes were drafted, where that differs */
  quote: string | null;
  isLookedAt: boolean;
  isHeard: boolean;
  isMarked: boolean;
  isRinged: boolean;
  isFound: boolean;
  isTabStop: boolean;
}

export interface TurnRow {
  key: string;
  label: SpeakerLabel;
  cut: boolean;
  query: string;
  showsTranslation: boolean;
  /** Of all statements behind what is selected; 0 where none of them is here */
  evidenceTotal: number;
  sentences: readonly SaidSentence[];
}

interface CutRow {
  key: string;
  segments: readonly TranscriptSegment[];
  /** Holds evidence or what is looked at, and can't be closed then. */
  isOpen: boolean;
  turns: readonly TurnRow[];
}

export type TranscriptRow = TurnRow | CutRow;

interface TranscriptLook {
  evidence: readonly string[];
  quotes: Readonly<Record<string, string>>;
  selectedId: string | null;
  heardId: string | null;
  ringedId: string | null;
  isMarked: (id: string) => boolean;
  query: string;
  foundId: string | null;
  translated: ReadonlySet<string>;
}

/**
 * Lays what is selected, heard, marked and found over the transcript. What looks the same stays the same object: with
 * thousands of sentences on the page only those that have changed are drawn.
 */
export function createTranscriptRows() {
  let known = new Map<string, { text: string; row: TurnRow }>();

  return (view: TranscriptView, look: TranscriptLook): readonly TranscriptRow[] => {
    const next: typeof known = new Map();
    const numbers = new Map(look.evidence.map((id, index) => [id, index + 1]));
    const first = view.runs[0]?.ids[0];

    const turn = (segments: readonly TranscriptSegment[], cut: boolean): TurnRow => {
      const lead = segments[0] as TranscriptSegment;
      const sentences = segments.map((segment): SaidSentence => {
        const { id, text_ja } = segment;
        const evidence = numbers.get(id) ?? null;
        const quote = evidence === null ? null : (look.quotes[id] ?? null);
        return {
          segment,
          evidence,
          quote: quote === text_ja ? null : quote,
          isLookedAt: id === look.selectedId,
          isHeard: id === look.heardId,
          isMarked: !cut && look.isMarked(id),
          isRinged: id === look.ringedId,
          isFound: id === look.foundId,
          isTabStop: id === (look.selectedId ?? first),
        };
      });
      const row: TurnRow = {
        key: lead.id,
        label: view.labelOf(lead),
        cut,
        query: cut ? "" : look.query,
        showsTranslation: sentences.some(({ segment }) => look.translated.has(segment.id)),
        evidenceTotal: sentences.some(({ evidence }) => evidence !== null) ? numbers.size : 0,
        sentences,
      };
      const text = JSON.stringify(row);
      const before = known.get(row.key);
      const kept = before?.text === text ? before : { text, row };
      next.set(row.key, kept);
      return kept.row;
    };

    const rows = view.runs.flatMap((run): TranscriptRow[] => {
      const turns = run.cards.map((card) => turn(card, run.cut));
      if (!run.cut) return turns;
      const isOpen = run.ids.some((id) => numbers.has(id) || id === look.selectedId);
      return [{ key: run.key, segments: run.cards.flat(), isOpen, turns }];
    });
    known = next;
    return rows;
  };
}
