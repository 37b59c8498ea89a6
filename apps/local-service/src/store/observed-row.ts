type Fields = Record<string, unknown>;

const isObject = (value: unknown): value is object => typeof value === "object" && value !== null;

/** Keys from the row inwards to what has changed, and what stands there now; nothing = it is gone. */
export interface RowChange {
  at: string[];
  is?: unknown;
}

/** Rows hold nothing but JSON. */
export const copyOf = <T>(record: T): T => JSON.parse(JSON.stringify(record));

/**
 * A row that tells of every change in it, however deep, so that nobody who changes one has to remember to save it. What
 * is put into it from outside is copied: afterwards it can only be changed through the row. Without a change, `changed`
 * means that the place can't be told and all of it may be different.
 */
export function observedRow<Row extends object>(row: Row, changed: (change?: RowChange) => void): Row {
  const parts = new WeakMap<object, { view: object; holder: object | null }>();
  const originals = new WeakMap<object, object>();

  const placeOf = (part: object): string[] | null => {
    if (part === row) return [];
    const holder = parts.get(part)?.holder as Fields | undefined;
    const above = holder && placeOf(holder);
    if (!above) return null;
    const key = Array.isArray(holder)
      ? holder.indexOf(part)
      : Object.keys(holder).find((name) => holder[name] === part);
    return key === undefined || key === -1 ? null : [...above, String(key)];
  };

  const tell = (holder: object, key: string, value?: unknown): void => {
    const place = placeOf(holder);
    changed(place ? { at: [...place, key], is: value } : undefined);
  };

  /** Parts of this row only move; everything else comes in as a copy. */
  const taken = (value: unknown, holder: object): unknown => {
    if (!isObject(value)) return value;
    const original = originals.get(value);
    if (original) {
      view(original, holder);
      return original;
    }
    const copy = (Array.isArray(value) ? [] : {}) as Fields;
    for (const [key, part] of Object.entries(value)) copy[key] = taken(part, copy);
    return copy;
  };

  const view = (part: object, holder: object | null): object => {
    const known = parts.get(part);
    if (known) {
      known.holder = holder;
      return known.view;
    }
    const made = new Proxy(part, {
      get(target, key) {
        const value = Reflect.get(target, key);
        return isObject(value) ? view(value, target) : value;
      },
      set(target, key, given) {
        const value = taken(given, target);
        // An array has grown already when it is told its new length.
        if (Object.hasOwn(target, key) && Reflect.get(target, key) === value) return true;
        Reflect.set(target, key, value);
        tell(target, String(key), value);
        return true;
      },
      deleteProperty(target, key) {
        if (Reflect.deleteProperty(target, key)) tell(target, String(key));
        return true;
      },
    });
    parts.set(part, { view: made, holder });
    originals.set(made, part);
    return made;
  };
  return view(row, null) as Row;
}

/** Does to a stored row what was told of it. */
export function repeatChange(row: object, { at, ...change }: RowChange): void {
  const key = at.at(-1) as string;
  const holder = at.slice(0, -1).reduce((part, name) => part[name] as Fields, row as Fields);
  if ("is" in change) holder[key] = change.is;
  else delete holder[key];
}
