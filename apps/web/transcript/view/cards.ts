import type { DisplayPreferences } from "../display";
import { isBlank, type LiveTranscriptLine, type TranslationDraft } from "../lines";
import { findMatchRanges } from "../sentence/find-match-ranges";
import { hasGap } from "./group-paragraphs";

export type TextSide = "original" | "translation";

export interface SearchTarget {
  key: string;
  language: TextSide;
  /** Rises, so that the same result can be chosen again */
  occurrence: number;
}

/** What a card shows, and what its host says of single lines in it. */
export interface TranscriptCard {
  key: string;
  lines: readonly LiveTranscriptLine[];
  /** Its speaker and time are this line's. */
  lead: LiveTranscriptLine;
  /** The speaker's place in the order of voices, or -1 */
  speaker: number;
  followsGap: boolean;
  /** The voice of the card before it goes on. */
  isContinuing: boolean;
  isLast: boolean;
  /** Words that still change, spoken on from its last line */
  tail: readonly TranslationDraft[];
  /** Empty where nothing matches */
  query: string;
  target: SearchTarget | null;
  marked: readonly string[];
  ringed: string | null;
  selected: string | null;
  cited: string | null;
  read: string | null;
}

interface CardSources extends Pick<DisplayPreferences, "contentMode"> {
  groups: readonly (readonly LiveTranscriptLine[])[];
  translating: boolean;
  speakers: ReadonlyMap<string, number>;
  query: string;
  target: SearchTarget | null;
  isMarked: ((line: LiveTranscriptLine) => boolean) | undefined;
  ringed: string | null;
  selected: string | null;
  cited: string | null;
  read: string | null;
}

const NONE: readonly never[] = [];

export function makeCards(sources: CardSources): TranscriptCard[] {
  const { groups, translating, contentMode, speakers, query, target, isMarked } = sources;
  const hidesOriginals = translating && contentMode === "translation";
  const cards: TranscriptCard[] = [];
  let shownBefore = -1;
  for (const [place, lines] of groups.entries()) {
    const holds = (key: string | null | undefined) => key != null && lines.some((line) => line.key === key);
    const isTranslated = (line: LiveTranscriptLine) => !isBlank(line.translated);
    const isComing = lines[0]?.isComing === true;
    if (hidesOriginals && !isComing && !lines.some(isTranslated) && !holds(target?.key)) continue;

    const first = lines[0] as LiveTranscriptLine;
    const before = groups[place - 1]?.at(-1);
    const followsGap = before !== undefined && hasGap(before, first);
    const marked = isMarked ? lines.filter(isMarked).map(({ key }) => key) : NONE;
    const hasMatch = query !== "" && lines.some((line) => matches(line, query));
    const here = (key: string | null) => (holds(key) ? key : null);
    cards.push({
      key: first.key,
      lines,
      lead: (hidesOriginals && lines.find(isTranslated)) || first,
      speaker: speakers.get(first.speaker) ?? -1,
      followsGap,
      isContinuing:
        shownBefore === place - 1 &&
        !followsGap &&
        !isBlank(first.speaker) &&
        before?.speaker === first.speaker,
      isLast: false,
      tail: NONE,
      query: hasMatch ? query : "",
      target: holds(target?.key) ? target : null,
      marked: marked.length ? marked : NONE,
      ringed: here(sources.ringed),
      selected: here(sources.selected),
      cited: here(sources.cited),
      read: here(sources.read),
    });
    shownBefore = place;
  }
  const last = cards.at(-1);
  if (last) last.isLast = true;
  return cards;
}

const matches = ({ text, translated }: LiveTranscriptLine, query: string): boolean =>
  findMatchRanges(text, query).length > 0 || findMatchRanges(translated ?? "", query).length > 0;

/** Gives cards that say the same as before back as the same objects, so that only the others are drawn. */
export function createCardKeeper(): (cards: readonly TranscriptCard[]) => readonly TranscriptCard[] {
  let known = new Map<string, TranscriptCard>();
  return (cards) => {
    const kept = cards.map((card) => {
      const before = known.get(card.key);
      return before && saysTheSame(before, card) ? before : card;
    });
    known = new Map(kept.map((card) => [card.key, card]));
    return kept;
  };
}

const saysTheSame = (a: TranscriptCard, b: TranscriptCard): boolean =>
  (Object.keys(a) as (keyof TranscriptCard)[]).every((field) => {
    const [one, other] = [a[field], b[field]];
    return Array.isArray(one) && Array.isArray(other)
      ? one.length === other.length && one.every((item, index) => item === other[index])
      : one === other;
  });
