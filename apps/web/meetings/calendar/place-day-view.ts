export interface Box {
  left: number;
  top: number;
  width: number;
  height: number;
}

const GAP_PX = 6;
const MARGIN_PX = 8;
/** A little above the cell, so that both heads line up */
const RAISE_PX = 4;

/** The nearest place within the margins; where there is too little room the start wins. */
const within = (value: number, size: number, room: number): number =>
  Math.max(MARGIN_PX, Math.min(value, room - size - MARGIN_PX));

/** The view of a day stands beside its cell, on the side with more room. All is measured inside the calendar. */
export function placeDayView(
  cell: Box,
  view: Pick<Box, "width" | "height">,
  calendar: Pick<Box, "width" | "height">,
): Pick<Box, "left" | "top"> {
  const isInLeftHalf = cell.left + cell.width / 2 < calendar.width / 2;
  const left = isInLeftHalf ? cell.left + cell.width + GAP_PX : cell.left - GAP_PX - view.width;
  return {
    left: within(left, view.width, calendar.width),
    top: within(cell.top - RAISE_PX, view.height, calendar.height),
  };
}
