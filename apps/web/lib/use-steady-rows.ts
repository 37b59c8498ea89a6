import { useState } from "react";

/**
 * Keeps rows in their places while the member works on some of them: news may change what a row says, but neither move
 * it nor push it off the page. What is new comes in afterwards. Another view has places of its own.
 */
export function useSteadyRows<Row extends { id: string }>(rows: Row[], isHeld: boolean, view: string): Row[] {
  const [held, setHeld] = useState<{ view: string; places: Map<string, number> } | null>(null);
  if (!isHeld) {
    if (held) setHeld(null);
    return rows;
  }
  if (held?.view !== view) {
    setHeld({ view, places: new Map(rows.map(({ id }, place) => [id, place])) });
    return rows;
  }
  const placeOf = ({ id }: Row) => held.places.get(id) ?? -1;
  return rows.filter((row) => placeOf(row) >= 0).sort((a, b) => placeOf(a) - placeOf(b));
}
