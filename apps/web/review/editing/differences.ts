import type { ItemField } from "@rurove/api-client/item-fields";

export type Choice = "mine" | "theirs";

/** Words that two members have changed since the same text. Null: removed. */
export interface Difference {
  id: string;
  place: DifferencePlace;
  from: string;
  mine: string | null;
  theirs: string | null;
}

export type DifferencePlace =
  | { kind: "text"; section: string | null; heading: string | null }
  /** Without a field it is the whole item. */
  | { kind: "item"; title: string; field: "title" | "detail" | "type" | ItemField | null };

/** Says which of both is taken. Whoever hasn't chosen yet keeps his own. */
export type Decide = (difference: Difference) => Choice;

/** One side has it as it was: then the other has changed it. */
export function joinValue<Value>(
  [from, mine, theirs]: readonly [Value, Value, Value],
  isSame: (one: Value, other: Value) => boolean,
  decide: () => Choice,
): Value {
  if (isSame(mine, theirs) || isSame(theirs, from)) return mine;
  return isSame(mine, from) || decide() === "theirs" ? theirs : mine;
}

/** The names of both lists in the order of `theirs`. What only `mine` has follows what it followed there. */
export function joinOrder(mine: readonly string[], theirs: readonly string[]): string[] {
  const joined = [...theirs];
  const known = new Set(theirs);
  mine.forEach((name, index) => {
    if (known.has(name)) return;
    const before = mine[index - 1];
    joined.splice(before === undefined ? 0 : joined.indexOf(before) + 1, 0, name);
    known.add(name);
  });
  return joined;
}
