import { type CSSProperties, type RefObject, useLayoutEffect, useState } from "react";
import { onViewChange } from "./on-view-change";
import { EDGE_PX, type PopoverOptions, placePopover } from "./place";

interface PopoverPositionOptions extends PopoverOptions {
  /** Selects an ancestor of the anchor whose sides the element keeps within */
  within?: string;
  /** Makes the element as wide as its anchor */
  matchAnchor?: boolean;
}

const HIDDEN: CSSProperties = { visibility: "hidden" };

/** The style that keeps a fixed element beside its anchor while it is open. */
export function usePopoverPosition(
  open: boolean,
  anchor: RefObject<Element | null>,
  floating: RefObject<HTMLElement | null>,
  { side, align, within, matchAnchor = false }: PopoverPositionOptions = {},
): CSSProperties {
  const [style, setStyle] = useState(HIDDEN);

  useLayoutEffect(() => {
    const element = floating.current;
    const view = element?.ownerDocument.defaultView;
    if (!open || !anchor.current || !element || !view) return;
    const own = ownLimits(view.getComputedStyle(element));

    const place = () => {
      if (!anchor.current) return;
      const anchorBox = anchor.current.getBoundingClientRect();
      const frame = within && anchor.current.closest(within)?.getBoundingClientRect();
      const left = Math.max(EDGE_PX, frame ? frame.left : 0);
      const right = Math.min(view.innerWidth - EDGE_PX, frame ? frame.right : Number.POSITIVE_INFINITY);
      const limits: CSSProperties = {
        maxWidth: Math.min(own.width, right - left),
        maxHeight: Math.min(own.height, view.innerHeight - 2 * EDGE_PX),
        ...(matchAnchor && { width: Math.min(anchorBox.right - anchorBox.left, right - left) }),
      };
      // The limits change the size, and the size decides where the element fits.
      for (const [name, value] of Object.entries(limits))
        element.style.setProperty(cssName(name), `${value}px`);
      const size = { width: element.offsetWidth, height: element.offsetHeight };
      const viewSize = { width: view.innerWidth, height: view.innerHeight };
      const place = placePopover(anchorBox, size, viewSize, { left, right }, { side, align });
      setStyle({ ...limits, ...place });
    };

    place();
    const sizes = new ResizeObserver(place);
    sizes.observe(element);
    const stop = onViewChange(view, place);
    return () => {
      sizes.disconnect();
      stop();
      setStyle(HIDDEN);
    };
  }, [open, anchor, floating, side, align, within, matchAnchor]);

  return style;
}

const cssName = (name: string) => name.replace(/[A-Z]/g, (letter) => `-${letter.toLowerCase()}`);

function ownLimits({ maxWidth, maxHeight }: CSSStyleDeclaration) {
  const pixels = (value: string) =>
    value.endsWith("px") ? Number.parseFloat(value) : Number.POSITIVE_INFINITY;
  return { width: pixels(maxWidth), height: pixels(maxHeight) };
}
