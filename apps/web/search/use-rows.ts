import type { SearchResultItem } from "@rurove/api-client/resources/search";
import { type KeyboardEvent, useEffect, useEffectEvent, useId, useState } from "react";
import type { HelpSearchHit } from "../help-articles";

export type Row = { found: SearchResultItem } | { help: HelpSearchHit };

const keyOf = (row: Row): string => ("found" in row ? row.found.id : row.help.path);

/** Nothing is chosen until an arrow key, the focus or Enter says so. */
const UNTOUCHED = { key: "", isMoved: false, isAwaited: false };

interface RowsOptions {
  rows: readonly Row[];
  /** Names the search: another one begins at its first row. */
  search: string;
  isLoading: boolean;
  isPhone: boolean;
  searchNow: () => void;
  open: (row: Row) => void;
}

/** The field keeps the focus, and its arrow keys go through all that was found. */
export function useRows({ rows, search, isLoading, isPhone, searchNow, open }: RowsOptions) {
  const id = useId();
  const [choice, setChoice] = useState({ ...UNTOUCHED, search });
  const { key, isMoved, isAwaited } = choice.search === search ? choice : UNTOUCHED;
  const chosen = rows.find((row) => keyOf(row) === key) ?? rows[0];
  const idOf = (row: Row) => `${id}${keyOf(row)}`;
  const choose = (row: Row, by: Partial<typeof UNTOUCHED> = {}) =>
    setChoice({ search, isMoved, isAwaited: false, ...by, key: keyOf(row) });

  const openFirst = useEffectEvent(() => {
    setChoice({ ...UNTOUCHED, search });
    if (chosen && "found" in chosen) open(chosen);
  });
  useEffect(() => {
    if (isAwaited && !isLoading) openFirst();
  }, [isAwaited, isLoading]);

  function onKeyDown(event: KeyboardEvent<HTMLInputElement>): void {
    if (event.nativeEvent.isComposing || event.keyCode === 229) return;
    const step = { ArrowDown: 1, ArrowUp: -1 }[event.key];
    if (step && chosen) {
      event.preventDefault();
      const next = rows[Math.min(Math.max(rows.indexOf(chosen) + step, 0), rows.length - 1)] ?? chosen;
      choose(next, { isMoved: true });
      document.getElementById(idOf(next))?.scrollIntoView({ block: "nearest" });
    }
    if (event.key !== "Enter") return;
    event.preventDefault();
    // Whoever has typed on a phone wants to read what was found, without the keys over it.
    if (isPhone && (!isMoved || isLoading)) event.currentTarget.blur();
    // A help article leads out of the window, so nobody gets there by a key too early.
    else if (chosen && (isMoved || (!isLoading && "found" in chosen))) open(chosen);
    else if (isLoading) {
      setChoice({ ...UNTOUCHED, search, isAwaited: true });
      searchNow();
    }
  }

  // On a phone nobody steers by keys, and a row in another colour would only be a riddle.
  const marked = isMoved || !isPhone ? chosen : undefined;
  return {
    field: { onKeyDown, "aria-activedescendant": marked && idOf(marked) },
    rowProps: (row: Row) => ({
      id: idOf(row),
      role: "option",
      "aria-selected": row === marked,
      onFocus: () => choose(row),
    }),
  };
}
