import { type RefObject, useLayoutEffect, useRef } from "react";

const FIELDS = "input:enabled, textarea:enabled, select:enabled";

/** The first field in an element, or else its first button, or else its first link. */
export const firstControl = (place: Element): HTMLElement | null =>
  place.querySelector<HTMLElement>(FIELDS) ??
  place.querySelector<HTMLElement>("button:enabled") ??
  place.querySelector<HTMLElement>("a[href]");

/**
 * Where the focus goes once a change is drawn: into the element whose `data-entry` was named. Removed parts give way to
 * another element, which would lose it.
 */
export function useNextFocus(editor: RefObject<HTMLElement | null>): (entry: string) => void {
  const next = useRef<string>(null);
  useLayoutEffect(() => {
    if (next.current === null) return;
    const place = editor.current?.querySelector(`[data-entry="${next.current}"]`);
    next.current = null;
    if (place) firstControl(place)?.focus();
  });
  return (entry) => {
    next.current = entry;
  };
}
