import { type Dispatch, type SetStateAction, useState } from "react";

type Ids = ReadonlySet<string>;
export type SelectedIds = readonly [Ids, Dispatch<SetStateAction<Ids>>];

/** Rows that the member has chosen to do something to all of them */
export interface Selection<Row> {
  chosen: Row[];
  isAll: boolean;
  isPartial: boolean;
  hasEligible: boolean;
  isSelected: (row: Row) => boolean;
  /** A chosen row can always be let go, also when it may not be chosen any more. */
  canToggle: (row: Row) => boolean;
  toggle: (row: Row) => void;
  toggleAll: () => void;
  select: (ids: readonly string[]) => void;
}

const NONE: Ids = new Set();

export const useSelectedIds = (): SelectedIds => useState(NONE);

/** The selection among the rows on screen. What leaves the screen leaves the selection. */
export function selectionOf<Row extends { id: string }>(
  rows: readonly Row[],
  [selected, setSelected]: SelectedIds,
  canSelect: (row: Row) => boolean,
): Selection<Row> {
  const chosen = rows.filter(({ id }) => selected.has(id));
  if (chosen.length < selected.size) setSelected(new Set(chosen.map(({ id }) => id)));

  const eligible = rows.filter(canSelect);
  const isAll = eligible.length > 0 && eligible.every(({ id }) => selected.has(id));
  return {
    chosen,
    isAll,
    isPartial: chosen.length > 0 && !isAll,
    hasEligible: eligible.length > 0,
    isSelected: ({ id }) => selected.has(id),
    canToggle: (row) => selected.has(row.id) || canSelect(row),
    toggle: ({ id }) =>
      setSelected((now) => new Set(now.has(id) ? [...now].filter((other) => other !== id) : [...now, id])),
    toggleAll: () => setSelected(isAll ? NONE : new Set(eligible.map(({ id }) => id))),
    select: (ids) => setSelected(new Set(ids)),
  };
}
