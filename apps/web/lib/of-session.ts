/**
 * Who is signed in, as two objects that stand for nothing but themselves. What was kept for those before them can't be
 * found any more.
 */
let session: object = {};
let member: { readonly name: string | null } = { name: null };

const ends = new WeakMap<object, (() => void)[]>();
const over = new WeakSet<object>();

/** By the `name` a member is known who comes back after a lost session; without one everybody is somebody else. */
export function beginSession(next: object, name: string | null): void {
  if (next === session) return;
  session = next;
  if (name === null || name !== member.name) member = { name };
}

/** Ends what would go on by itself. */
export function endSession(ended: object): void {
  for (const end of ends.get(ended) ?? []) end();
  ends.delete(ended);
  over.add(ended);
}

export const isOver = (owner: object): boolean => over.has(owner);

/**
 * What belongs to whoever is signed in; it is made when somebody first asks for it, and the next session has one of its
 * own. `end` is for what doesn't stop by itself. Whoever is still at work for an earlier session asks with that one.
 */
export function ofSession<Value>(begin: () => Value, end?: (value: Value) => void) {
  const values = new WeakMap<object, Value>();
  return (owner: object = session): Value => {
    if (!values.has(owner)) {
      const value = begin();
      values.set(owner, value);
      if (end) ends.set(owner, [...(ends.get(owner) ?? []), () => end(value)]);
    }
    return values.get(owner) as Value;
  };
}

/**
 * The same for what its member finds again when his session has run out and he is the next to sign in, to the same
 * organisation. Nothing of the session may be in it, such as its client.
 */
export function ofMember<Value>(begin: () => Value): () => Value {
  const kept = ofSession(begin);
  return () => kept(member);
}
