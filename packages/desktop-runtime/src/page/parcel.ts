/**
 * A value on its way between the application and a page, as text. JSON carries neither bytes nor `undefined`, so
 * these leave a gap in the text and travel beside it.
 */
export interface Parcel {
  readonly value: unknown;
  readonly gaps?: readonly Gap[];
}

interface Gap {
  readonly path: readonly (string | number)[];
  /** In base64; none for `undefined`. */
  readonly bytes?: string;
}

export interface Base64 {
  encode(bytes: Uint8Array): string;
  decode(text: string): Uint8Array;
}

const viewOf = (value: object): Uint8Array | null => {
  if (value instanceof ArrayBuffer) return new Uint8Array(value);
  return ArrayBuffer.isView(value) ? new Uint8Array(value.buffer, value.byteOffset, value.byteLength) : null;
};

export const pack = (value: unknown, { encode }: Base64): Parcel => {
  const gaps: Gap[] = [];
  const walk = (item: unknown, path: Gap["path"]): unknown => {
    if (item === undefined) gaps.push({ path });
    if (typeof item === "function" || typeof item === "symbol")
      throw new TypeError("An object could not be cloned.");
    if (typeof item !== "object" || item === null) return item;
    const bytes = viewOf(item);
    if (bytes) {
      gaps.push({ path, bytes: encode(bytes) });
      return null;
    }
    if (Array.isArray(item)) return item.map((each, index) => walk(each, [...path, index]));
    return Object.fromEntries(Object.entries(item).map(([key, each]) => [key, walk(each, [...path, key])]));
  };
  const packed = walk(value, []);
  return gaps.length > 0 ? { value: packed, gaps } : { value: packed };
};

/** The parcel is used up: its value becomes the result. */
export const unpack = ({ value, gaps = [] }: Parcel, { decode }: Base64): unknown => {
  const root = { value };
  for (const { path, bytes } of gaps) {
    const steps = ["value", ...path];
    const last = steps.pop() as string;
    const parent = steps.reduce<Record<string, unknown>>(
      (at, step) => at[step] as Record<string, unknown>,
      root,
    );
    // JSON dropped a member that was undefined.
    Object.defineProperty(parent, last, {
      value: bytes === undefined ? undefined : decode(bytes),
      writable: true,
      enumerable: true,
      configurable: true,
    });
  }
  return root.value;
};
