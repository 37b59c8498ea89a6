import { type Freight, LARGE_BYTES } from "./freight";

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
  /** In base64, or the number of an array that comes by itself; none for `undefined`. */
  readonly bytes?: string | number;
}

export interface Base64 {
  encode(bytes: Uint8Array): string;
  decode(text: string): Uint8Array;
}

const viewOf = (value: object): Uint8Array | null => {
  if (value instanceof ArrayBuffer) return new Uint8Array(value);
  return ArrayBuffer.isView(value) ? new Uint8Array(value.buffer, value.byteOffset, value.byteLength) : null;
};

const fill = (root: object, path: Gap["path"], value: unknown) => {
  const parents = path.slice(0, -1);
  const parent = parents.reduce<object>((at, step) => at[step as keyof typeof at], root);
  // JSON drops members that are undefined, so there may be nothing to assign to.
  Object.defineProperty(parent, path.at(-1) ?? "", {
    value,
    writable: true,
    enumerable: true,
    configurable: true,
  });
};

export interface Packer {
  pack(value: unknown): Parcel;
  /** Hands the value over at once, so that messages keep their order; only large arrays can delay it. */
  open(parcel: Parcel, use: (value: unknown) => void, lost: (error: Error) => void): void;
}

export const createPacker = (base64: Base64, freight: Freight): Packer => ({
  pack(value) {
    const gaps: Gap[] = [];
    const walk = (item: unknown, path: Gap["path"]): unknown => {
      if (item === undefined) gaps.push({ path });
      if (typeof item === "function" || typeof item === "symbol")
        throw new TypeError("An object could not be cloned.");
      if (typeof item !== "object" || item === null) return item;
      const bytes = viewOf(item);
      if (bytes) {
        gaps.push({ path, bytes: bytes.length < LARGE_BYTES ? base64.encode(bytes) : freight.send(bytes) });
        return null;
      }
      if (Array.isArray(item)) return item.map((each, index) => walk(each, [...path, index]));
      return Object.fromEntries(Object.entries(item).map(([key, each]) => [key, walk(each, [...path, key])]));
    };
    const packed = walk(value, ["value"]);
    return gaps.length > 0 ? { value: packed, gaps } : { value: packed };
  },

  open({ value, gaps = [] }, use, lost) {
    const root = { value };
    const late: Promise<void>[] = [];
    for (const { path, bytes } of gaps) {
      if (typeof bytes === "number")
        late.push(freight.arrival(bytes).then((array) => fill(root, path, array)));
      else fill(root, path, bytes && base64.decode(bytes));
    }
    if (late.length === 0) use(root.value);
    else Promise.all(late).then(() => use(root.value), lost);
  },
});
