import { useLayoutEffect, useRef, useState } from "react";

type Actions = Record<string, (...args: never[]) => unknown>;

/**
 * The same functions for good, each doing what the newest of its name does. A memoised row that takes them is drawn
 * anew only for what it shows.
 */
export function useSteadyActions<Own extends Actions>(actions: Own): Own {
  const newest = useRef(actions);
  useLayoutEffect(() => {
    newest.current = actions;
  });
  const [steady] = useState(() => {
    const entries = Object.keys(actions).map((name) => [
      name,
      (...args: never[]) => newest.current[name]?.(...args),
    ]);
    return Object.fromEntries(entries) as Own;
  });
  return steady;
}
