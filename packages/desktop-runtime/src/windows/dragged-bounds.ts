import type { Rectangle } from "electron";
import type { WindowDrag } from "../page/window-drag";

type Size = Pick<Rectangle, "width" | "height">;

/** Where a window stands after the pointer has moved it or its sides. */
export const draggedBounds = (start: Rectangle, { sides, dx, dy }: WindowDrag, smallest: Size): Rectangle => {
  if (!sides) return { ...start, x: start.x + dx, y: start.y + dy };
  const fromLeft = sides.includes("w");
  const fromTop = sides.includes("n");
  const grownX = fromLeft ? -dx : sides.includes("e") ? dx : 0;
  const grownY = fromTop ? -dy : sides.includes("s") ? dy : 0;
  const width = Math.max(smallest.width, start.width + grownX);
  const height = Math.max(smallest.height, start.height + grownY);
  return {
    // The opposite side stays where it is.
    x: fromLeft ? start.x + start.width - width : start.x,
    y: fromTop ? start.y + start.height - height : start.y,
    width,
    height,
  };
};
