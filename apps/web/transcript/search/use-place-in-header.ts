import { type RefObject, useLayoutEffect } from "react";

const SEARCH_BAR_MAX_WIDTH_PX = 440;
/** A title that would be narrower says nothing any more */
const SEARCH_TITLE_MIN_WIDTH_PX = 72;
const TITLE_GAP_PX = 16;

/**
 * Lays the bar over the header, from its trigger to the left. The page's title, the element marked with
 * data-search-title, gives way: it is cut, or hidden where too little of it would be left.
 */
export function usePlaceInHeader(
  bar: RefObject<HTMLElement | null>,
  trigger: RefObject<HTMLElement | null>,
  isOn: boolean,
): void {
  useLayoutEffect(() => {
    const [panel, button] = [bar.current, trigger.current];
    const header = panel?.offsetParent;
    if (!isOn || !panel || !button || !(header instanceof HTMLElement)) return;
    const title = header.querySelector<HTMLElement>("[data-search-title]");

    const limitTitle = (width?: number) => {
      if (!title) return;
      title.style.maxWidth = width === undefined ? "" : `${Math.max(0, width)}px`;
      title.style.visibility = width !== undefined && width < SEARCH_TITLE_MIN_WIDTH_PX ? "hidden" : "";
    };
    const place = () => {
      const frame = header.getBoundingClientRect();
      const from = button.getBoundingClientRect();
      const room = from.right - frame.left - Number.parseFloat(getComputedStyle(header).paddingLeft);
      const width = Math.min(Math.max(room, 0), SEARCH_BAR_MAX_WIDTH_PX);
      const left = from.right - width;
      Object.assign(panel.style, {
        width: `${width}px`,
        left: `${left - frame.left}px`,
        top: `${from.top + (from.height - panel.offsetHeight) / 2 - frame.top}px`,
      });
      limitTitle();
      const words = title?.getBoundingClientRect();
      if (words && words.right > left - TITLE_GAP_PX) limitTitle(left - TITLE_GAP_PX - words.left);
    };

    place();
    const sizes = new ResizeObserver(place);
    for (const element of [header, ...header.children]) if (element !== panel) sizes.observe(element);
    return () => {
      sizes.disconnect();
      limitTitle();
    };
  }, [bar, trigger, isOn]);
}
