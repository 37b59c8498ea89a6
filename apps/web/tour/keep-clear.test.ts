import { expect, test } from "vitest";
import { type Box, isVisible, keepClear } from "./keep-clear";

const box = (left: number, top: number, right: number, bottom: number): Box => ({ left, top, right, bottom });
const panel = box(16, 500, 400, 740);

test.each([
  ["beside the panel stays whole", box(420, 500, 900, 740), box(420, 500, 900, 740)],
  ["behind its upper edge ends above it", box(200, 100, 380, 600), box(200, 100, 380, 492)],
  ["much wider than the panel goes on beside it", box(200, 480, 1300, 760), box(408, 480, 1300, 760)],
])("what is explained %s", (_, spot, lit) => {
  expect(keepClear(spot, panel)).toEqual(lit);
});

test("nothing is lit of what lies wholly behind the panel", () => {
  expect(isVisible(keepClear(box(100, 600, 200, 640), panel))).toBe(false);
});
