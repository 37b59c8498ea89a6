import type { GlossaryTerm } from "@rurove/api-client/resources/glossary";
import { searchKey } from "../lib/search-key";

export interface ListedTerm {
  term: GlossaryTerm;
  /** One of the organisation that gives way to the same word of the member or the folder */
  isOverridden: boolean;
  /** On its way to the service */
  isWaiting: boolean;
}

// Terms are mostly Japanese, whatever the language of the interface.
const { compare } = new Intl.Collator("ja");

/** Terms that wait stand where they will be. */
export function listedTerms(
  terms: readonly GlossaryTerm[],
  waiting: readonly GlossaryTerm[] = [],
): ListedTerm[] {
  const own = new Set(terms.filter(({ source }) => source !== "org").map(({ term }) => term));
  const isOrg = ({ source }: GlossaryTerm) => Number(source === "org");
  return [...terms, ...waiting]
    .toSorted((one, other) => compare(one.term, other.term) || isOrg(one) - isOrg(other))
    .map((term) => ({
      term,
      isOverridden: term.source === "org" && own.has(term.term),
      isWaiting: waiting.includes(term),
    }));
}

/** The terms that hold the words in any field. Those in `kept` stay: somebody has just dealt with them. */
export function matchingTerms(
  terms: readonly ListedTerm[],
  words: string,
  kept: readonly (string | undefined)[],
): readonly ListedTerm[] {
  const wanted = searchKey(words);
  if (!wanted) return terms;
  return terms.filter(
    ({ term: { id, term, reading, translation, description } }) =>
      kept.includes(id) ||
      [term, reading, translation, description].some((text) => text && searchKey(text).includes(wanted)),
  );
}
