import { type RefObject, useEffect } from "react";
import { rememberFocus } from "./remember-focus";

/** A row or button that goes while it has the focus leaves it to its neighbour, not to the top of the window. */
export function useKeptFocus(area: RefObject<HTMLElement | null>): void {
  useEffect(() => {
    const root = area.current;
    if (!root) return;
    let focused: Element | null = null;
    let focusNearby = () => {};
    let width = window.innerWidth;
    const remember = () => {
      focused = root.contains(document.activeElement) ? document.activeElement : null;
      focusNearby = rememberFocus(focused);
      width = window.innerWidth;
    };
    // What is removed may lose the focus just before. Only who is still there afterwards was left on purpose.
    const onFocusOut = () =>
      queueMicrotask(() => {
        if (focused?.isConnected) remember();
      });
    const changes = new MutationObserver(() => {
      const isLost = focused && !focused.isConnected && document.activeElement === document.body;
      // In a window of another size the whole list may have been replaced: then its neighbour is far away.
      if (isLost && width === window.innerWidth) focusNearby();
      remember();
    });
    changes.observe(root, { childList: true, subtree: true });
    root.addEventListener("focusin", remember);
    root.addEventListener("focusout", onFocusOut);
    return () => {
      changes.disconnect();
      root.removeEventListener("focusin", remember);
      root.removeEventListener("focusout", onFocusOut);
    };
  }, [area]);
}
