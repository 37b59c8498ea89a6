import type { SearchResultItem } from "@rurove/api-client/resources/search";
import { type KeyboardEvent, useEffect, useEffectEvent, useId, useState } from "react";
import type { HelpSearchHit } from "../help-articles";
import { isComposing } from "../lib/is-composing";

export type Row = { found: SearchResultItem } | { help: HelpSearchHit };

const keyOf = (row: Row): string => ("found" in row ? row.found.id : row.help.path);

/** `key`: the row that an arrow key or the focus has reached. `isAwaited`: Enter was pressed before there was a row. */
const UNTOUCHED = { key: "", isAwaited: false };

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
  const { key, isAwaited } = choice.search === search ? choice : UNTOUCHED;
  const reached = rows.find((row) => keyOf(row) === key);
  const first = rows[0];
  // A help article leads out of the window, so nobody gets there by Enter alone. On a phone nobody steers by keys, and
  // a row in another colour would only be a riddle.
  const chosen = reached ?? (!isPhone && first && "found" in first ? first : undefined);
  const idOf = (row: Row) => `${id}${keyOf(row)}`;
  const choose = (row: Row) => setChoice({ search, key: keyOf(row), isAwaited: false });

  const openFirst = useEffectEvent(() => {
    setChoice({ ...UNTOUCHED, search });
    if (chosen) open(chosen);
  });
  useEffect(() => {
    if (isAwaited && !isLoading) openFirst();
  }, [isAwaited, isLoading]);

  function onKeyDown(event: KeyboardEvent<HTMLInputElement>): void {
    if (isComposing(event.nativeEvent)) return;
    const step = { ArrowDown: 1, ArrowUp: -1 }[event.key];
    if (step && first) {
      event.preventDefault();
      const next = (chosen && rows[rows.indexOf(chosen) + step]) ?? chosen ?? first;
      choose(next);
      document.getElementById(idOf(next))?.scrollIntoView({ block: "nearest" });
    }
    if (event.key !== "Enter") return;
    event.preventDefault();
    // Whoever has typed on a phone wants to read what was found, without the keys over it.
    if (isPhone && (!reached || isLoading)) event.currentTarget.blur();
    else if (chosen) open(chosen);
    else if (isLoading) {
      setChoice({ ...UNTOUCHED, search, isAwaited: true });
      searchNow();
    }
  }

  return {
    field: { onKeyDown, "aria-activedescendant": chosen && idOf(chosen) },
    rowProps: (row: Row) => ({
      id: idOf(row),
      role: "option",
      "aria-selected": row === chosen,
      onFocus: () => choose(row),
    }),
  };
}
