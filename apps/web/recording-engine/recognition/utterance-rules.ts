import type { LanguageDurations, RecognitionToken } from "./recognition-token";

const SENTENCE_END = /[.!?。！？]["'”’」』）)]*\s*$/;
/** "3." may be the beginning of "3.5", or the number of a list. */
const NUMBER_END = /[0-9０-９]\.\s*$/;
const NUMBER_START = /^\s*[0-9０-９]/;
const ABBREVIATION_END = /(?:^|[\s"'“‘])(?:Mr|Mrs|Ms|Dr|Prof|Sr|Jr|St|vs|e\.g|i\.e)\.\s*$/i;
const SOFT_END = /[\s,，、;；:：.!?。！？]$/;

/** From this length on a pause or a comma is enough to end an utterance. */
const SOFT_LIMIT_MS = 15_000;
/** No utterance is longer, wherever that cuts it. */
export const HARD_LIMIT_MS = 30_000;

const sentences = new Intl.Segmenter(undefined, { granularity: "sentence" });

export const isSentenceEnd = (text: string): boolean =>
  SENTENCE_END.test(text) &&
  !NUMBER_END.test(text) &&
  !ABBREVIATION_END.test(text) &&
  hasBalancedBrackets(text);

/** The number was complete: what follows doesn't continue it. */
export const endsWithNumberMarker = (text: string, next: string): boolean =>
  NUMBER_END.test(text) && !NUMBER_START.test(next);

/** A long text without punctuation may be cut between two words. */
export const isLongSplit = (
  text: string,
  next: string,
  start: number | null,
  end: number | null,
  limit = SOFT_LIMIT_MS,
): boolean =>
  lasts(start, end, limit) && /^\s/.test(next) && !NUMBER_END.test(text) && hasBalancedBrackets(text);

export const isUtteranceComplete = (
  text: string,
  start: number | null,
  end: number | null,
  soft = SOFT_LIMIT_MS,
  hard = HARD_LIMIT_MS,
): boolean =>
  isSentenceEnd(text) ||
  lasts(start, end, hard) ||
  (lasts(start, end, soft) && SOFT_END.test(text) && !NUMBER_END.test(text) && hasBalancedBrackets(text));

export function splitSentences(text: string): string[] {
  const pieces: string[] = [];
  for (const { segment } of sentences.segment(text)) {
    const last = pieces.at(-1);
    if (last !== undefined && ABBREVIATION_END.test(last)) pieces[pieces.length - 1] = last + segment;
    else pieces.push(segment);
  }
  return pieces;
}

export function addLanguageDuration(durations: LanguageDurations, token: RecognitionToken): void {
  const language = token.source_language ?? token.language ?? "";
  const time = tokenTime(token);
  if (!token.text.trim() || !/^[a-z]{2}$/.test(language) || !time || time.end === time.start) return;
  durations[language] = (durations[language] ?? 0) + time.end - time.start;
}

/** When the token was said, if its times can be trusted. */
export function tokenTime({
  start_ms: start,
  end_ms: end,
}: Pick<RecognitionToken, "start_ms" | "end_ms">): { start: number; end: number } | null {
  if (!Number.isFinite(start) || !Number.isFinite(end)) return null;
  const time = { start: start as number, end: end as number };
  return time.start >= 0 && time.end >= time.start ? time : null;
}

const lasts = (start: number | null, end: number | null, limit: number): boolean =>
  start !== null && end !== null && end - start >= limit;

const hasBalancedBrackets = (text: string): boolean =>
  count(text, "「") <= count(text, "」") && count(text, "『") <= count(text, "』");

const count = (text: string, character: string): number => text.split(character).length - 1;
