import { UUID_FORM } from "@rurove/desktop-contract/record";

/** By these names records tell themselves and their parts apart: nobody has typed them. */
const NAMES_AND_KINDS = /(^|_)(id|ids|key|row|kind|type|preset|language)$/;
const NAME = new RegExp(`^${UUID_FORM}$`);

/** The words in a record that nobody can read any more, but for those that stood there before somebody typed. */
export function typedIn(record: unknown): string[] {
  if (typeof record === "string") return record.trim() === "" || NAME.test(record) ? [] : [record];
  if (Array.isArray(record)) return record.flatMap(typedIn);
  if (typeof record !== "object" || record === null) return [];
  const { from, unanswered: _, ...own } = record as { from?: unknown; unanswered?: unknown };
  const before = new Set(typedIn(from));
  return Object.entries(own)
    .flatMap(([field, value]) => (NAMES_AND_KINDS.test(field) ? [] : typedIn(value)))
    .filter((words) => !before.has(words));
}
