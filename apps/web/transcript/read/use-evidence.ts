import type { TranscriptSegment } from "@rurove/api-client/resources/transcript";
import { useMemo, useState } from "react";

/** What an item or a line of the discussion rests on. */
interface Selection {
  /** The item's key; null for a line of the discussion */
  item: string | null;
  ids: readonly string[];
  quotes: Readonly<Record<string, string>>;
  place: number;
}

const NOTHING: Selection = { item: null, ids: [], quotes: {}, place: 0 };

export interface Evidence extends Selection {
  /** The statement that is looked at */
  current: string | null;
  /** The same item again lets go of it. Answers with the statement to look at first. */
  select(
    item: string | null,
    ids: readonly string[],
    quotes?: Readonly<Record<string, string>>,
  ): string | null;
  /** What an answer of the assistant rests on, beginning with one of its statements; without any, nothing. */
  cite(ids: readonly string[], first: string): void;
  /** To the statement before or after; answers with it. */
  step(direction: 1 | -1): string | null;
  /** Looks at one that was pressed in the transcript itself. */
  look(id: string): void;
}

export function useEvidence(transcript: readonly TranscriptSegment[]): Evidence {
  const [selection, setSelection] = useState(NOTHING);
  const known = useMemo(() => new Set(transcript.map(({ id }) => id)), [transcript]);
  const { item, ids, place } = selection;
  return {
    ...selection,
    current: ids[place] ?? null,
    select(nextItem, wanted, quotes = {}) {
      const next = wanted.filter((id) => known.has(id));
      const isSame = nextItem === item && next.join() === ids.join() && (nextItem !== null || ids.length > 0);
      setSelection(isSame ? NOTHING : { item: nextItem, ids: next, quotes, place: 0 });
      return isSame ? null : (next[0] ?? null);
    },
    cite(cited, first) {
      setSelection({ ...NOTHING, ids: cited, place: Math.max(0, cited.indexOf(first)) });
    },
    step(direction) {
      const next = Math.min(Math.max(place + direction, 0), ids.length - 1);
      setSelection({ ...selection, place: next });
      return ids[next] ?? null;
    },
    look(id) {
      const found = ids.indexOf(id);
      if (found >= 0) setSelection({ ...selection, place: found });
    },
  };
}
