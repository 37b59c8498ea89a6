/** What floats keeps this distance from the edges of the window */
export const EDGE_PX = 8;

export type Box = Pick<DOMRect, "left" | "right" | "top" | "bottom">;

export interface Size {
  width: number;
  height: number;
}

/** The nearest value within both limits; where they cross, the lower one wins. */
export const limit = (value: number, low: number, high: number): number =>
  Math.max(low, Math.min(value, high));

const GAP_PX = 6;

/** A menu opens below its trigger, unless only the space above would hold it. It scrolls in what space there is. */
export function placeMenu(trigger: Box, menu: Size, view: Size, align: "left" | "right") {
  const below = view.height - trigger.bottom;
  const above = trigger.top;
  const opensAbove = below < menu.height + 2 * GAP_PX && above > below;
  const left = align === "right" ? trigger.right - menu.width : trigger.left;
  const maxHeight = (opensAbove ? above : below) - 2 * GAP_PX;
  return {
    left: limit(left, EDGE_PX, view.width - menu.width - EDGE_PX),
    top: opensAbove ? trigger.top - GAP_PX - Math.min(menu.height, maxHeight) : trigger.bottom + GAP_PX,
    maxHeight,
  };
}

export interface PopoverOptions {
  side?: "bottom" | "top";
  align?: "start" | "end";
}

/** Beside the anchor on the wanted side if it fits there, within the window and the horizontal bounds. */
export function placePopover(
  anchor: Box,
  element: Size,
  view: Size,
  bounds: Pick<Box, "left" | "right">,
  { side = "bottom", align = "end" }: PopoverOptions,
) {
  const below = anchor.bottom + GAP_PX;
  const above = anchor.top - element.height - GAP_PX;
  const fitsBelow = below + element.height <= view.height - EDGE_PX;
  const top = (side === "top" ? above >= EDGE_PX : !fitsBelow) ? above : below;
  const left = align === "end" ? anchor.right - element.width : anchor.left;
  return {
    left: limit(left, bounds.left, bounds.right - element.width),
    top: limit(top, EDGE_PX, view.height - element.height - EDGE_PX),
  };
}

/** A panel above its trigger, inside the page's main area: with little space it scrolls, and never turns below. */
export function placeAbove(trigger: Box, panel: Size, bounds: Box, placement: "start" | "edge-safe") {
  const maxWidth = Math.max(0, bounds.right - bounds.left);
  const maxHeight = Math.max(0, trigger.top - bounds.top - EDGE_PX);
  const width = Math.min(panel.width, maxWidth);
  const left = placement === "start" ? trigger.left : trigger.right - width;
  return {
    left: limit(left, bounds.left, bounds.right - width),
    top: Math.max(bounds.top, trigger.top - Math.min(panel.height, maxHeight) - EDGE_PX),
    maxWidth,
    maxHeight,
  };
}

/** The arrow keeps clear of the bubble's round corners */
const ARROW_INSET_PX = 22;

/** A bubble hangs below its anchor; the arrow's place is measured inside the bubble. */
export function placeBubble(anchor: Box, bubbleWidth: number, viewWidth: number) {
  const left = limit(anchor.left, EDGE_PX, viewWidth - bubbleWidth - EDGE_PX);
  return {
    left,
    top: anchor.bottom,
    arrow: limit(anchor.left + ARROW_INSET_PX - left, ARROW_INSET_PX, bubbleWidth - ARROW_INSET_PX),
  };
}

const INFO_WIDTH_PX = 288;

export function placeInfo(button: Box, viewWidth: number, align: "start" | "end") {
  const width = Math.min(INFO_WIDTH_PX, viewWidth - 2 * EDGE_PX);
  const left = align === "start" ? button.left : button.right - width;
  return { width, left: limit(left, EDGE_PX, viewWidth - width - EDGE_PX), top: button.bottom + GAP_PX };
}
