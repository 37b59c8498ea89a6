import { UUID_FORM } from "@rurove/desktop-contract/record";

/** By these names records tell themselves and their parts apart, and say how they stand: nobody has typed them. */
const NOT_TYPED =
  /(^|_)(ids?|key|row|kind|type|preset|language|category|refusedCode|removed|before|after|written)$/;
const NAME = new RegExp(`^${UUID_FORM}$`);
/** The kind of those lines of minutes that only repeat the items, or are notes to the software */
const REPEATED = "kept";

/**
 * The words in a record that nobody can read any more, but for those that stood there before somebody typed. A record that
 * doesn't say which these are is held against `stood`.
 */
export function typedIn(record: unknown, stood?: unknown): string[] {
  if (typeof record === "string") return record.trim() === "" || NAME.test(record) ? [] : [record];
  if (Array.isArray(record)) return record.flatMap((entry) => typedIn(entry));
  if (typeof record !== "object" || record === null) return [];
  const { from = stood, unanswered: _, ...own } = record as Record<string, unknown>;
  if (own.kind === REPEATED) return [];
  const before = typedIn(from);
  return Object.entries(own)
    .flatMap(([field, value]) => (NOT_TYPED.test(field) ? [] : typedIn(value)))
    .filter((words) => {
      // Each of them once: the same words may have been typed in another place as well.
      const place = before.indexOf(words);
      if (place >= 0) before.splice(place, 1);
      return place < 0;
    });
}
