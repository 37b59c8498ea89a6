import { type RefObject, useEffect } from "react";
import { tabStops } from "./tab-stops";

/** What floats leaves the focus to the element that opened it, or to the first control inside that. */
export function useFocusBack(opener: RefObject<HTMLElement | null>): void {
  useEffect(() => {
    const element = opener.current;
    if (!element) return;
    return () => {
      const { activeElement, body } = element.ownerDocument;
      // What was pressed or opened meanwhile keeps it; otherwise it would be lost with what closes.
      if (!element.isConnected || (activeElement && activeElement !== body)) return;
      const control = element.tabIndex >= 0 ? element : tabStops(element)[0];
      control?.focus({ preventScroll: true });
    };
  }, [opener]);
}
