/**
 * Checks for values that arrive from another process or world. Nothing here throws: a value that cannot be
 * read is a value that is refused.
 */

export type Guard<T> = (value: unknown) => value is T;
/** The type that a guard lets through, so that a record is written down once: as its check. */
export type Guarded<G> = G extends Guard<infer T> ? T : never;

export type PlainRecord = Readonly<Record<string, unknown>>;

/** For patterns that hold one. */
export const UUID_FORM = "[0-9a-f]{8}(?:-[0-9a-f]{4}){3}-[0-9a-f]{12}";
const UUID = new RegExp(`^${UUID_FORM}$`);
const UUID_V4 = /^[0-9a-f]{8}-[0-9a-f]{4}-4[0-9a-f]{3}-[89ab][0-9a-f]{3}-[0-9a-f]{12}$/;
// biome-ignore lint/suspicious/noControlCharactersInRegex: these are what it looks for
const CONTROL = /[\u0000-\u001f\u007f-\u009f]/;
// biome-ignore lint/suspicious/noControlCharactersInRegex: these are what it looks for
const LINE_CONTROL = /[\u0000-\u0008\u000a-\u001f\u007f-\u009f\u2028\u2029]/;

/** A copy of a plain record's members, inheriting nothing; null for accessors, symbols, arrays and instances. */
export const ownData = (value: unknown): PlainRecord | null => {
  try {
    if (value === null || typeof value !== "object" || Array.isArray(value)) return null;
    const prototype = Object.getPrototypeOf(value);
    if (prototype !== Object.prototype && prototype !== null) return null;
    const copy: Record<string, unknown> = Object.create(null);
    for (const key of Reflect.ownKeys(value)) {
      const member = Object.getOwnPropertyDescriptor(value, key);
      if (typeof key === "symbol" || !member?.enumerable || !("value" in member)) return null;
      copy[key] = member.value;
    }
    return copy;
  } catch {
    return null;
  }
};

/** The copy of a plain record that has exactly these keys. */
export const record = <K extends string>(
  value: unknown,
  keys: readonly K[],
): { readonly [key in K]: unknown } | null => {
  const copy = ownData(value);
  return copy && Object.keys(copy).length === keys.length && keys.every((key) => key in copy)
    ? (copy as { [key in K]: unknown })
    : null;
};

/** The elements of an ordinary array without holes or further members. */
export const denseArray = (value: unknown, maximum: number): readonly unknown[] | null => {
  try {
    if (!Array.isArray(value) || Object.getPrototypeOf(value) !== Array.prototype) return null;
    const { length } = value;
    if (length > maximum || Reflect.ownKeys(value).length !== length + 1) return null;
    const elements: unknown[] = [];
    for (let index = 0; index < length; index += 1) {
      const element = Object.getOwnPropertyDescriptor(value, index);
      if (!element?.enumerable || !("value" in element)) return null;
      elements.push(element.value);
    }
    return elements;
  } catch {
    return null;
  }
};

export const oneOf = <const T>(value: unknown, choices: readonly T[]): value is T =>
  choices.some((choice) => choice === value);

export const isUuid = (value: unknown): value is string => typeof value === "string" && UUID.test(value);
export const isUuidV4 = (value: unknown): value is string => typeof value === "string" && UUID_V4.test(value);
export const isBoolean = (value: unknown): value is boolean => typeof value === "boolean";

export const safeInteger = (value: unknown, minimum: number): value is number =>
  Number.isSafeInteger(value) && (value as number) >= minimum;

export const controlFree = (text: string): boolean => !CONTROL.test(text);

/** A text of one line; with `allowTab` it may hold tabs but no line separators either. */
export const boundedText = (value: unknown, maximum: number, allowTab = false): value is string =>
  typeof value === "string" && value.length <= maximum && !(allowTab ? LINE_CONTROL : CONTROL).test(value);

// Guards made of guards.

type Fields = Record<string, Guard<unknown>>;
type Shape<Required extends Fields, Optional extends Fields> = {
  readonly [key in keyof Required]: Guarded<Required[key]>;
} & { readonly [key in keyof Optional]?: Guarded<Optional[key]> };
/** Spelled out for the reader of a type error. */
type Plain<T> = { [key in keyof T]: T[key] };

/**
 * A plain record with exactly the required keys, any of the optional ones, and members that pass their guards.
 * `rule` sees the copy and judges members against each other.
 */
export const recordOf =
  <Required extends Fields, Optional extends Fields = Record<never, never>>(
    required: Required,
    options: { optional?: Optional; rule?: (fields: Plain<Shape<Required, Optional>>) => boolean } = {},
  ): Guard<Plain<Shape<Required, Optional>>> =>
  (value): value is Plain<Shape<Required, Optional>> => {
    const fields = ownData(value);
    if (!fields) return false;
    const known: Fields = { ...options.optional, ...required };
    return (
      Object.keys(required).every((key) => key in fields) &&
      Object.keys(fields).every((key) => Object.hasOwn(known, key) && known[key]?.(fields[key])) &&
      (options.rule?.(fields as Plain<Shape<Required, Optional>>) ?? true)
    );
  };

/** Any text up to this length that has the form. */
export const textUpTo =
  (maximum: number, form = /^/): Guard<string> =>
  (value): value is string =>
    typeof value === "string" && value.length <= maximum && form.test(value);

/** Any text that takes up to this many bytes on its way to the service. */
export const textUpToBytes =
  (maximum: number): Guard<string> =>
  (value): value is string =>
    typeof value === "string" &&
    value.length <= maximum &&
    // No unit takes more than three, so that few texts have to be counted.
    (value.length * 3 <= maximum || new TextEncoder().encode(value).length <= maximum);

/** A text of one line with more than white space in it. */
export const visibleText =
  (maximum: number): Guard<string> =>
  (value): value is string =>
    boundedText(value, maximum) && value.trim() !== "";

export const arrayOf =
  <T>(element: Guard<T>, maximum: number): Guard<readonly T[]> =>
  (value): value is readonly T[] =>
    denseArray(value, maximum)?.every(element) ?? false;

export const among =
  <const T>(choices: readonly T[]): Guard<T> =>
  (value): value is T =>
    oneOf(value, choices);

export const nullable =
  <T>(guard: Guard<T>): Guard<T | null> =>
  (value): value is T | null =>
    value === null || guard(value);

export const integerFrom =
  (minimum: number): Guard<number> =>
  (value): value is number =>
    safeInteger(value, minimum);

export const anyOf =
  <Guards extends readonly Guard<unknown>[]>(...guards: Guards): Guard<Guarded<Guards[number]>> =>
  (value): value is Guarded<Guards[number]> =>
    guards.some((guard) => guard(value));
