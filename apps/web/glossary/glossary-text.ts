import type { GlossaryDraft, GlossaryTerm } from "@rurove/api-client/resources/glossary";
import { isTranslationLanguage } from "../languages";
import { readChoice, storeChoice, storedChoice } from "../lib/stored-choice";

/** A term as it stands in the fields */
export interface TermText {
  term: string;
  reading: string;
  translation: string;
  /** Means nothing without a translation */
  language: string;
  description: string;
}

const TEXTS = ["term", "reading", "translation", "description"] as const;

/** A member translates into the same language most of the time. */
export const lastTermLanguage = storedChoice("dk.glossary.translationLanguage", (stored): string =>
  isTranslationLanguage(stored) ? stored : "en",
);
export const rememberLanguage = ({ translation_language }: GlossaryTerm): void => {
  if (translation_language) storeChoice(lastTermLanguage, translation_language);
};

/** Null: one that isn't stored. */
export const termTextOf = (term: GlossaryDraft | null): TermText => ({
  term: term?.term ?? "",
  reading: term?.reading ?? "",
  translation: term?.translation ?? "",
  language: term?.translation_language ?? readChoice(lastTermLanguage),
  description: term?.description ?? "",
});

export const termBodyOf = (text: TermText): GlossaryDraft => {
  const [term, reading, translation, description] = TEXTS.map((key) => text[key].trim() || null);
  return {
    term: term ?? "",
    reading: reading ?? null,
    translation: translation ?? null,
    translation_language: translation ? text.language : null,
    description: description ?? null,
  };
};

export const isEmptyTerm = (text: TermText): boolean => TEXTS.every((key) => text[key] === "");

export const isSameTerm = (one: GlossaryDraft, other: GlossaryDraft): boolean =>
  TEXTS.every((key) => one[key] === other[key]) && one.translation_language === other.translation_language;

export const isSameTermText = (one: TermText, other: TermText): boolean =>
  isSameTerm(termBodyOf(one), termBodyOf(other));

/** Field by field; null when one was changed here and elsewhere, or the whole term deleted. */
export function joinTermTexts(from: TermText, mine: TermText, theirs: TermText): TermText | null {
  if (isEmptyTerm(theirs)) return null;
  const joined = { ...mine };
  for (const key of [...TEXTS, "language"] as const) {
    if (from[key] === mine[key]) joined[key] = theirs[key];
    else if (from[key] !== theirs[key] && mine[key] !== theirs[key]) return null;
  }
  return joined;
}
