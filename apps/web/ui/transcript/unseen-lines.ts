/** Which lines a list had at the last look, and how many of them count as seen. */
export interface SeenLines {
  lines: readonly string[];
  seen: number;
}

/** Lines that arrive late, for a place above the last one, are no news to somebody who reads further up. */
export function seeBackfilled({ lines, seen }: SeenLines, next: readonly string[]): SeenLines {
  const last = lines.at(-1);
  const place = last === undefined ? -1 : next.lastIndexOf(last);
  return { lines: next, seen: place < 0 ? seen : seen + place + 1 - lines.length };
}
