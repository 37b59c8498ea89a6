import { type ByteTransfer, LARGE_BYTES } from "./byte-transfer";

/**
 * A value on its way between the application and a page, as text. What JSON cannot carry leaves a gap in the text
 * and travels beside it, so that a copy arrives as one made by the platform itself would.
 */
export interface Packed {
  readonly value: unknown;
  readonly gaps?: readonly Gap[];
}

type Path = readonly (string | number)[];

type Gap = { readonly path: Path } & (
  | { readonly kind: "undefined" }
  /** In base64, or the number of an array that comes by itself. */
  | { readonly kind: "bytes"; readonly bytes: string | number }
  /** Written out, because JSON knows only finite ones. */
  | { readonly kind: "number" | "bigint"; readonly text: string }
  | { readonly kind: "date"; readonly time: number | null }
  /** Their entries stand in the text and have been filled in before them. */
  | { readonly kind: "map" | "set" }
);

export interface Base64 {
  encode(bytes: Uint8Array): string;
  decode(text: string): Uint8Array;
}

const viewOf = (value: object): Uint8Array | null => {
  if (value instanceof ArrayBuffer) return new Uint8Array(value);
  return ArrayBuffer.isView(value) ? new Uint8Array(value.buffer, value.byteOffset, value.byteLength) : null;
};

const parentOf = (root: object, path: Path) =>
  path.slice(0, -1).reduce<object>((at, step) => at[step as keyof typeof at], root);

const fill = (root: object, path: Path, value: unknown) => {
  // JSON drops members that are undefined, so there may be nothing to assign to.
  Object.defineProperty(parentOf(root, path), path.at(-1) ?? "", {
    value,
    writable: true,
    enumerable: true,
    configurable: true,
  });
};

export interface Packer {
  pack(value: unknown): Packed;
  /** Hands the value over at once, so that messages keep their order; only large arrays can delay it. */
  open(packed: Packed, use: (value: unknown) => void, lost: (error: Error) => void): void;
}

const notCloneable = () => new TypeError("An object could not be cloned.");

export const createPacker = (base64: Base64, transfer: Pick<ByteTransfer, "offer" | "fetch">): Packer => {
  const pack = (value: unknown): Packed => {
    const gaps: Gap[] = [];
    const ancestors = new Set<object>();

    const walkObject = (item: object, path: Path): unknown => {
      const bytes = viewOf(item);
      if (bytes) {
        const small = bytes.length < LARGE_BYTES;
        gaps.push({ path, kind: "bytes", bytes: small ? base64.encode(bytes) : transfer.offer(bytes) });
        return null;
      }
      if (item instanceof Date) {
        gaps.push({ path, kind: "date", time: Number.isNaN(item.getTime()) ? null : item.getTime() });
        return null;
      }
      if (item instanceof Map || item instanceof Set) {
        const entries = [...item].map((each, index) => walk(each, [...path, index]));
        gaps.push({ path, kind: item instanceof Map ? "map" : "set" });
        return entries;
      }
      if (Array.isArray(item)) return item.map((each, index) => walk(each, [...path, index]));
      return Object.fromEntries(Object.entries(item).map(([key, each]) => [key, walk(each, [...path, key])]));
    };

    const walk = (item: unknown, path: Path): unknown => {
      switch (typeof item) {
        case "undefined":
          gaps.push({ path, kind: "undefined" });
          return null;
        case "function":
        case "symbol":
          throw notCloneable();
        case "bigint":
          gaps.push({ path, kind: "bigint", text: `${item}` });
          return null;
        case "number":
          if (!Number.isFinite(item)) gaps.push({ path, kind: "number", text: `${item}` });
          return item;
        case "object": {
          if (item === null) return null;
          // Text cannot say that something contains itself.
          if (ancestors.has(item)) throw notCloneable();
          ancestors.add(item);
          const packed = walkObject(item, path);
          ancestors.delete(item);
          return packed;
        }
        default:
          return item;
      }
    };

    const packed = walk(value, ["value"]);
    return gaps.length > 0 ? { value: packed, gaps } : { value: packed };
  };

  return {
    pack,
    open({ value, gaps = [] }, use, lost) {
      const root = { value };
      const arrived = new Map<number, Uint8Array>();

      const contentOf = (gap: Gap): unknown => {
        switch (gap.kind) {
          case "undefined":
            return undefined;
          case "bytes":
            return typeof gap.bytes === "number" ? arrived.get(gap.bytes) : base64.decode(gap.bytes);
          case "number":
            return Number(gap.text);
          case "bigint":
            return BigInt(gap.text);
          case "date":
            return new Date(gap.time ?? Number.NaN);
          case "map":
          case "set": {
            const parent = parentOf(root, gap.path);
            const entries = parent[gap.path.at(-1) as keyof typeof parent];
            return gap.kind === "map" ? new Map(entries) : new Set(entries);
          }
        }
      };
      const finish = () => {
        for (const gap of gaps) fill(root, gap.path, contentOf(gap));
        use(root.value);
      };

      const awaited = gaps.flatMap((gap) =>
        gap.kind === "bytes" && typeof gap.bytes === "number" ? [gap.bytes] : [],
      );
      if (awaited.length === 0) return finish();
      Promise.all(awaited.map(async (number) => arrived.set(number, await transfer.fetch(number)))).then(
        finish,
        lost,
      );
    },
  };
};
