type Fields = Record<string, unknown>;

const isRecord = (value: unknown): value is Fields =>
  typeof value === "object" && value !== null && Object.getPrototypeOf(value) === Object.prototype;

const idOf = (value: unknown): unknown => (isRecord(value) ? value.id : undefined);

/**
 * The newer answer, with everything in it that is still the same as the very objects of the one before: whoever draws
 * them draws only what has changed. Records are known by their id, wherever they stand now.
 */
export function keepUnchanged(before: unknown, now: unknown): unknown {
  if (Array.isArray(before) && Array.isArray(now)) return keepItems(before, now);
  if (!isRecord(before) || !isRecord(now)) return now;
  const kept: Fields = {};
  let isSame = true;
  for (const name in now) {
    const value = now[name];
    kept[name] = value === before[name] ? value : keepUnchanged(before[name], value);
    isSame &&= name in before && kept[name] === before[name];
  }
  return isSame && Object.keys(before).length === Object.keys(now).length ? before : kept;
}

function keepItems(before: readonly unknown[], now: readonly unknown[]): readonly unknown[] {
  let byId: Map<unknown, unknown> | undefined;
  const earlier = (item: unknown, index: number): unknown => {
    const id = idOf(item);
    if (id === undefined || id === idOf(before[index])) return before[index];
    byId ??= new Map(before.map((other) => [idOf(other), other]));
    return byId.get(id);
  };
  const kept = now.map((item, index) => keepUnchanged(earlier(item, index), item));
  return kept.length === before.length && kept.every((item, index) => item === before[index]) ? before : kept;
}
