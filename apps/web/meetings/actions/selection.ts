import type { MeetingListRow } from "@rurove/api-client/resources/sessions";
import { useState } from "react";
import { canSelectMeeting } from "../meeting/meeting-rules";

type Ids = ReadonlySet<string>;

const NONE: Ids = new Set();

export const useSelectedIds = () => useState(NONE);

/** The selection among the meetings on screen. What leaves the screen leaves the selection. */
export function selectionOf(
  rows: readonly MeetingListRow[],
  [selected, setSelected]: ReturnType<typeof useSelectedIds>,
) {
  const chosen = rows.filter(({ id }) => selected.has(id));
  if (chosen.length < selected.size) setSelected(new Set(chosen.map(({ id }) => id)));

  const eligible = rows.filter(canSelectMeeting);
  const isAll = eligible.length > 0 && eligible.every(({ id }) => selected.has(id));
  return {
    chosen,
    isAll,
    isPartial: chosen.length > 0 && !isAll,
    hasEligible: eligible.length > 0,
    isSelected: ({ id }: MeetingListRow) => selected.has(id),
    /** A chosen meeting can always be let go, also when it has begun to record since. */
    canToggle: (row: MeetingListRow) => selected.has(row.id) || canSelectMeeting(row),
    toggle: ({ id }: MeetingListRow) =>
      setSelected((now) => new Set(now.has(id) ? [...now].filter((other) => other !== id) : [...now, id])),
    toggleAll: () => setSelected(isAll ? NONE : new Set(eligible.map(({ id }) => id))),
    select: (ids: readonly string[]) => setSelected(new Set(ids)),
  };
}

export type Selection = ReturnType<typeof selectionOf>;
