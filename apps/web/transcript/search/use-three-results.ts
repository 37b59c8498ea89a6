import { type RefObject, useLayoutEffect } from "react";

/** How many results a list shows that shares its column with the transcript */
const SEARCH_LIST_VISIBLE_RESULTS = 3;

/** Keeps a scrolling list exactly as high as its first results, which may take one line or two. */
export function useThreeResults(list: RefObject<HTMLElement | null>, isOn: boolean, space = 0): void {
  useLayoutEffect(() => {
    const box = list.current;
    if (!isOn || !box) return;
    const results = [...box.querySelectorAll<HTMLElement>("[aria-pressed]")].slice(
      0,
      SEARCH_LIST_VISIBLE_RESULTS,
    );
    const fit = () => {
      const [first, last] = [results[0], results[SEARCH_LIST_VISIBLE_RESULTS - 1]];
      const height = first && last && last.offsetTop + last.offsetHeight - first.offsetTop + space;
      box.style.maxHeight = height ? `${height}px` : "";
    };
    fit();
    const sizes = new ResizeObserver(fit);
    for (const result of results) sizes.observe(result);
    return () => sizes.disconnect();
  });
}
