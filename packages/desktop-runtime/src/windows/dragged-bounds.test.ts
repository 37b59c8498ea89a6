import { expect, test } from "vitest";
import { draggedBounds } from "./dragged-bounds";

const start = { x: 100, y: 100, width: 500, height: 300 };

test.each([
  ["", 10, -20, { x: 110, y: 80, width: 500, height: 300 }],
  ["se", 10, 20, { x: 100, y: 100, width: 510, height: 320 }],
  ["nw", 10, 20, { x: 110, y: 120, width: 490, height: 280 }],
  // The far side stays in place when the window can get no smaller.
  ["w", 900, 0, { x: 200, y: 100, width: 400, height: 300 }],
])("dragging %o by %i, %i", (sides, dx, dy, bounds) => {
  const drag = { sides, dx, dy, ended: false };
  expect(draggedBounds(start, drag, { width: 400, height: 240 })).toEqual(bounds);
});
