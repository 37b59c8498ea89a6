import { type RefCallback, useCallback } from "react";
import { placeIn, returnTo } from "../../document/minutes-place";
import { keptPlace } from "./kept-place";

/** Phones scroll another part of the page when they are turned. */
function scrollerOf(element: HTMLElement): HTMLElement {
  const { parentElement, scrollHeight, clientHeight } = element;
  const scrolls = scrollHeight > clientHeight && /auto|scroll/.test(getComputedStyle(element).overflowY);
  return scrolls || !parentElement ? element : scrollerOf(parentElement);
}

/** Keeps the line that a guest reads where it stands, also when the window gets another width. */
export const useKeptMinutes = (minutesId: string): RefCallback<HTMLElement> =>
  useCallback(
    (sheet) => {
      if (!sheet) return;
      const kept = keptPlace("minutes", minutesId);
      let place = kept.read();
      let width = 0;
      const keep = () => {
        // In a window of another width the page may have scrolled by itself; out of sight the minutes stay where they are.
        const isSteady = width > 0 && sheet.clientWidth === width;
        const now = isSteady && placeIn(scrollerOf(sheet));
        if (!now) return;
        place = now;
        kept.store(now);
      };
      const sizes = new ResizeObserver(() => {
        if (sheet.clientWidth === width) return;
        width = sheet.clientWidth;
        if (place) returnTo(place, scrollerOf(sheet));
      });
      sizes.observe(sheet);
      document.addEventListener("scroll", keep, { capture: true, passive: true });
      return () => {
        sizes.disconnect();
        document.removeEventListener("scroll", keep, { capture: true });
      };
    },
    [minutesId],
  );
