import { type RefObject, useCallback, useEffect, useState } from "react";

/** The selected tab keeps this distance from the strip's edges, so that a piece of its neighbour shows. */
const SCROLL_EDGE_MARGIN_PX = 24;

interface ScrollEdges {
  /** The strip can scroll towards its start */
  start: boolean;
  end: boolean;
}

function measure(strip: HTMLElement): ScrollEdges {
  const hidden = strip.scrollWidth - strip.clientWidth;
  return {
    start: hidden > 1 && strip.scrollLeft > 1,
    end: hidden > 1 && strip.scrollLeft < hidden - 1,
  };
}

function revealSelected(strip: HTMLElement) {
  const selected = strip.querySelector('[aria-selected="true"], [data-active="true"]');
  if (!selected || strip.scrollWidth - strip.clientWidth <= 1) return;
  const tab = selected.getBoundingClientRect();
  const view = strip.getBoundingClientRect();
  const before = view.left + SCROLL_EDGE_MARGIN_PX - tab.left;
  const after = tab.right - (view.right - SCROLL_EDGE_MARGIN_PX);
  if (before > 0) strip.scrollLeft -= before;
  else if (after > 0) strip.scrollLeft += after;
}

/** Tells where a strip hides tabs, and keeps the selected one in view. */
export function useScrollEdges(strip: RefObject<HTMLElement | null>, value: string) {
  const [edges, setEdges] = useState<ScrollEdges>({ start: false, end: false });

  const onScroll = useCallback(() => {
    if (!strip.current) return;
    const next = measure(strip.current);
    setEdges((now) => (now.start === next.start && now.end === next.end ? now : next));
  }, [strip]);

  // biome-ignore lint/correctness/useExhaustiveDependencies: another selection may need scrolling
  useEffect(() => {
    if (strip.current) revealSelected(strip.current);
    onScroll();
  }, [strip, value, onScroll]);

  useEffect(() => {
    window.addEventListener("resize", onScroll);
    return () => window.removeEventListener("resize", onScroll);
  }, [onScroll]);

  return { ...edges, onScroll };
}
