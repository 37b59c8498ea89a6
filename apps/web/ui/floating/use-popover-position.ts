import { autoUpdate, computePosition, flip, offset, shift, size } from "@floating-ui/dom";
import { type CSSProperties, type RefObject, useLayoutEffect, useState } from "react";

/** What floats keeps this distance from the edges of the window */
const EDGE_PX = 8;
const GAP_PX = 6;

export interface PopoverPositionOptions {
  side?: "bottom" | "top" | "left";
  /** The edge that it shares with its anchor */
  align?: "start" | "end" | "center";
  /** To the anchor, in px */
  gap?: number;
  /** Never turns to the other side */
  keepsSide?: boolean;
  /** Scrolls in the room beside its anchor; otherwise it may cover the anchor where neither side has enough */
  keepsAnchorFree?: boolean;
  /** Selects an ancestor of the anchor that the element keeps within */
  within?: string;
  /** Makes the element as wide as its anchor */
  matchAnchor?: boolean;
}

const CLOSED: CSSProperties = { visibility: "hidden" };
/** Not seen yet, but already able to take the focus */
const UNPLACED: CSSProperties = { opacity: 0, pointerEvents: "none" };

/** The style that keeps a fixed element beside its anchor while it is open. Everything that floats is placed by it. */
export function usePopoverPosition(
  open: boolean,
  anchor: RefObject<Element | null>,
  floating: RefObject<HTMLElement | null>,
  {
    side = "bottom",
    align = "end",
    gap = GAP_PX,
    keepsSide = false,
    keepsAnchorFree = false,
    within,
    matchAnchor = false,
  }: PopoverPositionOptions = {},
): CSSProperties {
  const [style, setStyle] = useState(UNPLACED);

  useLayoutEffect(() => {
    const [reference, element] = [anchor.current, floating.current];
    const view = element?.ownerDocument.defaultView;
    if (!open || !reference || !element || !view) return;
    const own = ownLimits(view.getComputedStyle(element));
    const boundary = (within && reference.closest(within)) || undefined;
    let isCurrent = true;

    const place = async () => {
      let limits: CSSProperties = {};
      const { scrollTop } = element;
      // Its natural size decides where it fits, not the limits of the last time.
      element.style.maxHeight = "";
      const { x, y } = await computePosition(reference, element, {
        strategy: "fixed",
        placement: align === "center" ? side : `${side}-${align}`,
        middleware: [
          offset(gap),
          !keepsSide && flip({ padding: EDGE_PX, crossAxis: false, fallbackStrategy: "bestFit" }),
          !keepsAnchorFree && shift({ padding: EDGE_PX, mainAxis: false, crossAxis: true }),
          shift({ padding: EDGE_PX, boundary }),
          size({
            padding: EDGE_PX,
            boundary,
            apply({ availableWidth, availableHeight, rects }) {
              const room = keepsAnchorFree ? availableHeight : view.innerHeight - 2 * EDGE_PX;
              limits = {
                maxWidth: Math.max(0, Math.min(own.width, availableWidth)),
                maxHeight: Math.max(0, Math.min(own.height, room)),
                ...(matchAnchor && { width: Math.min(rects.reference.width, availableWidth) }),
              };
              for (const [name, value] of Object.entries(limits))
                element.style.setProperty(CSS_NAMES[name] as string, `${value}px`);
            },
          }),
        ],
      });
      if (!isCurrent) return;
      element.scrollTop = scrollTop;
      setStyle({ left: x, top: y, ...limits });
    };

    const stop = autoUpdate(reference, element, place);
    return () => {
      isCurrent = false;
      stop();
      setStyle(UNPLACED);
    };
  }, [open, anchor, floating, side, align, gap, keepsSide, keepsAnchorFree, within, matchAnchor]);

  return open ? style : CLOSED;
}

const CSS_NAMES: Record<string, string> = { maxWidth: "max-width", maxHeight: "max-height", width: "width" };

function ownLimits({ maxWidth, maxHeight }: CSSStyleDeclaration) {
  const pixels = (value: string) =>
    value.endsWith("px") ? Number.parseFloat(value) : Number.POSITIVE_INFINITY;
  return { width: pixels(maxWidth), height: pixels(maxHeight) };
}
