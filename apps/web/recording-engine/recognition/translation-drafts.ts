import type { RecognitionToken, TranslationDraft } from "./recognition-token";
import { acceptsTranslation, matchesToken, type TranslationTurn } from "./translation-turn";
import { endsWithNumberMarker, isSentenceEnd, splitSentences } from "./utterance-rules";

/** A line of the live view that may still change. */
export interface DraftTurn extends TranslationDraft {
  language: string;
  acceptsSource: boolean;
  acceptsTranslation: boolean;
  /** The translation so far ends a sentence. */
  isComplete: boolean;
  isEmitted: boolean;
  /** Its translation stands on the line before. */
  isContinuation: boolean;
}

export const toTranslationDraft = ({
  id,
  source,
  translated,
  speaker,
}: TranslationDraft): TranslationDraft => ({
  id,
  source,
  translated,
  speaker,
});

export const draftsOf = (turns: readonly TranslationTurn[]): DraftTurn[] =>
  turns.map((turn, index) => {
    const isContinuation = turns[index - 1]?.unit === turn.unit;
    return {
      id: `turn:${turn.order}`,
      source: turn.text,
      translated: isContinuation ? "" : turn.translated,
      speaker: turn.speaker,
      language: turn.language,
      acceptsSource: !turn.sealed,
      acceptsTranslation: !isContinuation && acceptsTranslation(turn),
      isComplete: !isContinuation && turn.targetComplete,
      isEmitted: turn.emitted,
      isContinuation,
    };
  });

/**
 * Adds tokens that the service may still change to the drafts of what is final. `target` is the position of the draft
 * that translations go to at the moment.
 */
export function placeDraftTokens(
  drafts: DraftTurn[],
  tokens: readonly RecognitionToken[],
  target: number | null,
): DraftTurn[] {
  const isTranslation = (token: RecognitionToken) => token.translation_status === "translation";
  for (const token of tokens)
    if (!isTranslation(token))
      for (const piece of splitSentences(token.text)) placeSource(drafts, token, piece);

  const unplaced: DraftTurn[] = [];
  let from = target ?? 0;
  let current = target === null ? undefined : drafts[target];
  for (const token of tokens.filter(isTranslation)) {
    for (const piece of splitSentences(token.text)) {
      if (current && endsWithNumberMarker(current.translated, piece)) current.isComplete = true;
      const draft = translationTarget(drafts.slice(from), token, current);
      if (!draft) {
        unplaced.push(newDraft(`unassigned-draft:${unplaced.length}`, "", { translated: piece }));
        continue;
      }
      draft.translated += piece;
      if (isSentenceEnd(draft.translated)) draft.isComplete = true;
      current = draft;
      from = drafts.indexOf(draft);
    }
  }
  return [...drafts.filter(({ isEmitted }) => !isEmitted), ...unplaced];
}

function placeSource(drafts: DraftTurn[], token: RecognitionToken, piece: string): void {
  const { speaker = "", language = "" } = token;
  const last = drafts.at(-1);
  if (last && endsWithNumberMarker(last.source, piece)) last.acceptsSource = false;
  let draft = last;
  if (!last?.acceptsSource || !speaker || last.speaker !== speaker || last.language !== language) {
    draft = newDraft(`interim:${drafts.length}:${speaker}:${language}`, speaker, {
      language,
      acceptsSource: true,
      acceptsTranslation: token.translation_status !== "none",
    });
    drafts.push(draft);
  }
  if (!draft) return;
  draft.source += piece;
  if (isSentenceEnd(draft.source)) draft.acceptsSource = false;
}

function translationTarget(
  drafts: readonly DraftTurn[],
  token: RecognitionToken,
  current: DraftTurn | undefined,
): DraftTurn | undefined {
  const candidates = drafts.filter((draft) => draft.acceptsTranslation && matchesToken(draft, token));
  const [first] = candidates;
  const last = candidates.at(-1);
  if (!first || !last || first === last) return first;
  const between = drafts.slice(drafts.indexOf(first), drafts.indexOf(last));
  if (!token.speaker || between.some((draft) => !draft.acceptsTranslation && !draft.isContinuation))
    return undefined;
  const position = current ? candidates.indexOf(current) : -1;
  if (position < 0) return first;
  const next = candidates[position + 1];
  return current?.isComplete && next ? next : current;
}

const newDraft = (id: string, speaker: string, given: Partial<DraftTurn>): DraftTurn => ({
  id,
  source: "",
  translated: "",
  speaker,
  language: "",
  acceptsSource: false,
  acceptsTranslation: false,
  isComplete: false,
  isEmitted: false,
  isContinuation: false,
  ...given,
});
