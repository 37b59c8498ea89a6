import { type RefObject, useLayoutEffect, useReducer, useRef } from "react";

const FIELDS = "input:enabled, textarea:enabled, select:enabled";

/** The first field in an element, or else its first button, or else its first link. */
export const firstControl = (place: Element): HTMLElement | null =>
  place.querySelector<HTMLElement>(FIELDS) ??
  place.querySelector<HTMLElement>("button:enabled") ??
  place.querySelector<HTMLElement>("a[href]");

interface NextFocus {
  entry: string;
  /** After an answer of the service: whoever types somewhere by then goes on there. */
  isLate: boolean;
}

/**
 * Where the focus goes once a change is drawn: into the element whose `data-entry` was named. Removed parts give way to
 * another element, which would lose it.
 */
export function useNextFocus(
  editor: RefObject<HTMLElement | null>,
): (entry: string, options?: Pick<NextFocus, "isLate">) => void {
  const next = useRef<NextFocus>(null);
  // The place may be there already, and nothing else to be drawn.
  const [, draw] = useReducer((turn: number) => turn + 1, 0);
  useLayoutEffect(() => {
    if (next.current === null) return;
    const { entry, isLate } = next.current;
    next.current = null;
    const place = editor.current?.querySelector(`[data-entry="${entry}"]`);
    if (place && !(isLate && document.activeElement?.matches(FIELDS))) firstControl(place)?.focus();
  });
  return (entry, { isLate } = { isLate: false }) => {
    next.current = { entry, isLate };
    draw();
  };
}
