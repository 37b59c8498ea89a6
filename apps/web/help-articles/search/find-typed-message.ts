export interface TypedMessage {
  id: string;
  /** Normalised */
  text: string;
}

/** Who types so much of a message has it on the screen. */
const SHARE = 1 / 4;
/** The others are names, which differ each time, as numbers do. */
const KNOWN_WORDS = 0.7;

const withoutNumbers = (text: string): string => text.replace(/\d+ ?/g, "").trim();

/** Which message the query was copied from, and how surely: up to 2 where it begins like it. */
export function findTypedMessage(
  messages: readonly TypedMessage[],
  query: string,
  terms: readonly (readonly string[])[],
): { id: string; likeness: number } | undefined {
  const whole = withoutNumbers(query);
  const words = terms.filter((group) => group.some(withoutNumbers));
  const likenessOf = (text: string): number => {
    if (text.includes(whole)) return text.startsWith(whole) ? 2 : 1;
    // Two words stand together in many.
    if (words.length < 3) return 0;
    return words.filter((group) => group.some((word) => text.includes(word))).length / words.length;
  };
  return messages
    .map(({ id, text }) => ({ id, text: withoutNumbers(text) }))
    .filter(({ text }) => whole.length >= text.length * SHARE)
    .map(({ id, text }) => ({ id, likeness: likenessOf(text) }))
    .filter(({ likeness }) => likeness >= KNOWN_WORDS)
    .sort((a, b) => b.likeness - a.likeness)[0];
}
