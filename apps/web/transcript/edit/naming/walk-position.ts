import type { TranscriptSegment } from "@rurove/api-client/resources/transcript";
import type { TranscriptView } from "../../speakers/transcript-view";
import type { SpeakerWalk } from "./naming-state";

type Card = readonly TranscriptSegment[];

export interface WalkPosition {
  cards: readonly Card[];
  /** From 1 */
  shown: number;
  previous: number;
  next: number;
  /** The card that is looked at, unless it belongs to somebody else by now */
  current: Card | null;
}

export function walkPosition(
  { target, ids, current }: SpeakerWalk,
  { runs, labels, positions }: TranscriptView,
): WalkPosition {
  // The speaker may have been merged into another one since.
  const speaker = labels.keyOf({ id: "", speaker_key: target });
  const cards = runs
    .flatMap((run) => (run.cut ? [] : run.cards))
    .filter((card) => card[0] && labels.keyOf(card[0]) === speaker && card.some(({ id }) => ids.has(id)));

  const at = cards.findIndex((card) => card.some(({ id }) => id === current));
  if (at >= 0) return { cards, shown: at + 1, previous: at - 1, next: at + 1, current: cards[at] ?? null };
  const place = current === null ? -1 : (positions.get(current) ?? -1);
  const before = cards.filter(([first]) => first && (positions.get(first.id) ?? 0) < place).length;
  return {
    cards,
    shown: Math.min(before + 1, cards.length),
    previous: before - 1,
    next: before,
    current: null,
  };
}
