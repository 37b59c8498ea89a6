import type { MeetingListRow } from "@rurove/api-client/resources/sessions";
import { useState } from "react";

/**
 * Keeps meetings in their places while the member works on some of them: news may change what a row says, but neither
 * move it nor push it off the page. What is new comes in afterwards. Another view has places of its own.
 */
export function useSteadyRows(rows: MeetingListRow[], isHeld: boolean, view: string): MeetingListRow[] {
  const [held, setHeld] = useState<{ view: string; places: Map<string, number> } | null>(null);
  if (!isHeld) {
    if (held) setHeld(null);
    return rows;
  }
  if (held?.view !== view) {
    setHeld({ view, places: new Map(rows.map(({ id }, place) => [id, place])) });
    return rows;
  }
  const placeOf = ({ id }: MeetingListRow) => held.places.get(id) ?? -1;
  return rows.filter((row) => placeOf(row) >= 0).sort((a, b) => placeOf(a) - placeOf(b));
}
