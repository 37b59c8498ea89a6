import type { LanguageDurations, RecognitionToken, Utterance } from "./recognition-token";
import { endsWithNumberMarker, isSentenceEnd } from "./utterance-rules";
import { noTiming, type UtteranceTiming, utteranceTimes } from "./utterance-timing";

/** What one speaker says in one language. What concerns the translation counts on the first turn of a unit only. */
export interface TranslationTurn {
  readonly order: number;
  unit: number;
  readonly speaker: string;
  readonly language: string;
  readonly needsTranslation: boolean;
  text: string;
  timing: UtteranceTiming;
  sourceLanguageDurations: LanguageDurations;
  /** On the clock of speech, when the last words came; null before any had a time. */
  spokenMs: number | null;
  lastEndMs: number | null;
  /** Takes no more words … */
  sealed: boolean;
  /** … because it had become too long. */
  capped: boolean;
  emitted: boolean;
  translated: string;
  /** The translation, sentence by sentence. */
  translatedParts: string[];
  /** Takes no more translation. */
  targetClosed: boolean;
  /** The translation so far ends a sentence. */
  targetComplete: boolean;
  /** Words came after the last translation. */
  sourceAhead: boolean;
}

/** A translation that fits no unit, or several. */
export interface UnassignedTranslation {
  id: string;
  source: "";
  translated: string;
  speaker: "";
  sourceLanguage: string;
}

type Kind = Pick<TranslationTurn, "order" | "unit" | "speaker" | "language" | "needsTranslation">;

export const newTurn = (kind: Kind): TranslationTurn => ({
  ...kind,
  text: "",
  timing: noTiming(),
  sourceLanguageDurations: {},
  spokenMs: null,
  lastEndMs: null,
  sealed: false,
  capped: false,
  emitted: false,
  translated: "",
  translatedParts: [],
  targetClosed: !kind.needsTranslation,
  targetComplete: !kind.needsTranslation,
  sourceAhead: false,
});

export const acceptsTranslation = ({ needsTranslation, targetClosed }: TranslationTurn): boolean =>
  needsTranslation && !targetClosed;

/** Whether a translation can be of these words, as far as speaker and language are known. */
export const matchesToken = (
  { speaker, language }: { speaker: string; language: string },
  token: Pick<RecognitionToken, "speaker" | "source_language">,
): boolean =>
  (!token.speaker || token.speaker === speaker) &&
  (!token.source_language || !language || token.source_language === language);

export function appendTranslation(head: TranslationTurn, piece: string): void {
  const parts = head.translatedParts;
  const last = parts.at(-1);
  head.sourceAhead = false;
  head.translated += piece;
  if (last === undefined || isSentenceEnd(last) || endsWithNumberMarker(last, piece)) parts.push(piece);
  else parts[parts.length - 1] = last + piece;
  head.targetComplete = isSentenceEnd(parts.at(-1) ?? "");
}

export function sealUnit(unit: readonly TranslationTurn[]): void {
  for (const turn of unit) turn.sealed = true;
}

/** Sentence by sentence where the translation has as many as the speech, otherwise all of it as one. */
export function turnUtterances(
  unit: readonly TranslationTurn[],
): { turn: TranslationTurn; utterance: Utterance }[] {
  const turns = unit.filter(({ text }) => text.trim());
  const [first] = turns;
  if (!first) return [];
  const parts = (unit[0]?.translatedParts ?? []).map((part) => part.trim()).filter(Boolean);
  if (parts.length === 0 || parts.length === turns.length)
    return turns.map((turn, index) => ({ turn, utterance: utteranceOf([turn], parts[index] ?? null) }));
  return [{ turn: first, utterance: utteranceOf(turns, unit[0]?.translated.trim() ?? null) }];
}

function utteranceOf(turns: readonly TranslationTurn[], translated: string | null): Utterance {
  const speakers = new Set(turns.map(({ speaker }) => speaker));
  const durations: LanguageDurations = {};
  for (const { sourceLanguageDurations } of turns)
    for (const [language, ms] of Object.entries(sourceLanguageDurations))
      durations[language] = (durations[language] ?? 0) + ms;
  return {
    text: turns
      .map(({ text }) => text)
      .join("")
      .trim(),
    translated,
    speaker: speakers.size === 1 ? (turns[0]?.speaker ?? "") : "",
    ...utteranceTimes({
      start: turns[0]?.timing.start ?? null,
      end: turns.at(-1)?.timing.end ?? null,
      isInvalid: turns.some(({ timing }) => timing.isInvalid),
    }),
    ...(Object.keys(durations).length > 0 && { sourceLanguageDurations: durations }),
  };
}
