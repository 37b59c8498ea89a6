import { autoUpdate } from "@floating-ui/dom";
import { type RefObject, useEffect, useState } from "react";
import { type Box, isVisible, keepClear } from "./keep-clear";

/** Around what is explained */
const MARGIN_PX = 6;
/** To the window's edges */
const EDGE_PX = 4;

const isShown = (element: Element): boolean => element.getClientRects().length > 0;

/** The element that carries one of the names in `data-app-tour`: wide windows and phones have their own. */
export function findAnchor(name: string): HTMLElement | null {
  const all = [...document.querySelectorAll<HTMLElement>(`[data-app-tour="${name}"]`)];
  return all.find(isShown) ?? null;
}

/** Where the window stays light: around the anchors, as far as the panel doesn't cover them. Follows what moves. */
export function useLitBoxes(
  anchors: readonly string[],
  panel: RefObject<HTMLElement | null>,
): readonly Box[] {
  const [boxes, setBoxes] = useState<readonly Box[]>([]);
  useEffect(() => {
    let elements: HTMLElement[] = [];
    let stops: (() => void)[] = [];

    const measure = () => {
      const cover = panel.current?.getBoundingClientRect();
      if (!cover) return;
      const lit = elements.map((element) => {
        // A button may reach out of the link that it belongs to.
        const parts = [element, ...element.children].map((part) => part.getBoundingClientRect());
        const box = {
          left: Math.max(EDGE_PX, Math.min(...parts.map(({ left }) => left)) - MARGIN_PX),
          top: Math.max(EDGE_PX, Math.min(...parts.map(({ top }) => top)) - MARGIN_PX),
          right: Math.min(innerWidth - EDGE_PX, Math.max(...parts.map(({ right }) => right)) + MARGIN_PX),
          bottom: Math.min(innerHeight - EDGE_PX, Math.max(...parts.map(({ bottom }) => bottom)) + MARGIN_PX),
        };
        return keepClear(box, cover);
      });
      const next = lit.filter(isVisible);
      setBoxes((now) => (JSON.stringify(now) === JSON.stringify(next) ? now : next));
    };
    const follow = () => {
      const found = anchors.flatMap((name) => findAnchor(name) ?? []);
      if (found.length === elements.length && found.every((element, index) => element === elements[index]))
        return;
      elements = found;
      for (const stop of stops) stop();
      stops = panel.current
        ? elements.map((element) => autoUpdate(element, panel.current as HTMLElement, measure))
        : [];
      measure();
    };
    const observer = new MutationObserver(follow);
    observer.observe(document.body, { childList: true, subtree: true });
    follow();
    return () => {
      observer.disconnect();
      for (const stop of stops) stop();
    };
  }, [anchors, panel]);
  return boxes;
}
