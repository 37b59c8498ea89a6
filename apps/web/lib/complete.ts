import type { Guard } from "@rurove/desktop-contract/record";

/**
 * Makes of what an earlier version has stored what this one works with, and throws where that can't be done. What only a
 * newer version knows stays, in its place: it may be back tomorrow. `left` takes what `eachOf` and `eachIn` go without.
 */
export type Complete<T> = (stored: unknown, left?: unknown[]) => T;

function refuse(): never {
  throw new TypeError("This version can't read what is stored");
}

export const only =
  <T>(guard: Guard<T>): Complete<T> =>
  (stored) =>
    guard(stored) ? stored : refuse();

export const text = only((stored) => typeof stored === "string");
export const number = only((stored) => typeof stored === "number");
export const boolean = only((stored) => typeof stored === "boolean");

/** What isn't one of them, or no longer, is `other`. */
export const choiceOf =
  <const T, Other = T>(choices: readonly T[], other: Other): Complete<T | Other> =>
  (stored) =>
    choices.find((choice) => choice === stored) ?? other;

/** For a field that earlier versions didn't have. */
export const orElse =
  <T>(complete: Complete<T>, missing: T): Complete<T> =>
  (stored, left) =>
    stored === undefined ? missing : complete(stored, left);

export const optional = <T>(complete: Complete<T>): Complete<T | undefined> => orElse(complete, undefined);

/** Where null says something, and nobody knows what it would be if it is missing. */
export const orNull =
  <T>(complete: Complete<T>): Complete<T | null> =>
  (stored) =>
    stored === null ? null : complete(stored);

/** Nothing, too, where it is missing. */
export const nullable = <T>(complete: Complete<T>): Complete<T | null> => orElse(orNull(complete), null);

export const listOf =
  <T>(complete: Complete<T>): Complete<T[]> =>
  (stored) =>
    Array.isArray(stored) ? stored.map((entry) => complete(entry)) : refuse();

const fieldsOf = (stored: unknown): Readonly<Record<string, unknown>> =>
  typeof stored === "object" && stored !== null && !Array.isArray(stored) ? { ...stored } : refuse();

/** Every field has its line here, also one that may be missing: whoever adds it decides what earlier records get. */
export const recordOf =
  <T>(fields: { readonly [Field in keyof T]-?: Complete<T[Field]> }): Complete<T> =>
  (stored, left) => {
    const found = fieldsOf(stored);
    const completed = Object.entries<Complete<unknown>>(fields).map(([field, complete]) => [
      field,
      complete(found[field], left),
    ]);
    return { ...found, ...Object.fromEntries(completed) };
  };

/** A record whose keys are data themselves. */
export const mapOf =
  <T>(complete: Complete<T>): Complete<Record<string, T>> =>
  (stored) =>
    Object.fromEntries(Object.entries(fieldsOf(stored)).map(([key, value]) => [key, complete(value)]));

/** Nothing where it can't be completed, and somebody takes it. */
const orLeft = <T>(complete: Complete<T>, stored: unknown, left: unknown[] | undefined): T[] => {
  try {
    return [complete(stored)];
  } catch (error) {
    if (!left) throw error;
    left.push(stored);
    return [];
  }
};

/** A list of things that have nothing to do with each other: one that can't be completed costs only itself. */
export const eachOf =
  <T>(complete: Complete<T>): Complete<T[]> =>
  (stored, left) =>
    Array.isArray(stored) ? stored.flatMap((entry) => orLeft(complete, entry, left)) : refuse();

/** The same for a record whose keys are data themselves. */
export const eachIn =
  <T>(complete: Complete<T>): Complete<Record<string, T>> =>
  (stored, left) =>
    Object.fromEntries(
      Object.entries(fieldsOf(stored)).flatMap(([key, value]) =>
        orLeft(complete, value, left).map((completed) => [key, completed]),
      ),
    );

/** Records that are told apart by their kind. */
export const kindOf =
  <T extends { kind: string }>(
    kinds: {
      readonly [Kind in T["kind"]]: Complete<Extract<T, { kind: Kind }>>;
    },
  ): Complete<T> =>
  (stored) => {
    const { kind } = fieldsOf(stored);
    const complete = Object.entries<Complete<T>>(kinds).find(([known]) => known === kind)?.[1];
    return complete ? complete(stored) : refuse();
  };
