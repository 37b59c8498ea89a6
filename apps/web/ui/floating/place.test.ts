import { expect, test } from "vitest";
import { placeAbove, placeBubble, placeMenu, placePopover } from "./place";

const view = { width: 1000, height: 700 };
const box = (left: number, top: number, width = 40, height = 32) => ({
  left,
  top,
  right: left + width,
  bottom: top + height,
});

test.each([
  ["below its trigger", box(500, 100), 300, { left: 340, top: 138 }],
  ["above, where only that has the room", box(500, 568), 300, { left: 340, top: 262 }],
  ["below, in the larger space, when neither has the room", box(500, 300), 600, { left: 340, top: 338 }],
  ["inside the window's left edge", box(10, 100), 300, { left: 8, top: 138 }],
])("a menu opens %s", (_, trigger, height, place) => {
  const result = placeMenu(trigger, { width: 200, height }, view, "right");
  expect(result).toMatchObject(place);
  expect(result.top + Math.min(height, result.maxHeight)).toBeLessThanOrEqual(view.height);
});

test.each([
  ["below", { side: "bottom" }, box(500, 100), { left: 340, top: 138 }],
  ["above when there is no room below", { side: "bottom" }, box(500, 640), { left: 340, top: 534 }],
  ["below when there is no room above", { side: "top" }, box(500, 20), { left: 340, top: 58 }],
  ["at its start", { align: "start" }, box(500, 100), { left: 500, top: 138 }],
  ["within the bounds", { align: "start" }, box(900, 100), { left: 792, top: 138 }],
] as const)("a popover stands %s", (_, options, anchor, place) => {
  const bounds = { left: 8, right: 992 };
  expect(placePopover(anchor, { width: 200, height: 100 }, view, bounds, options)).toEqual(place);
});

test("a panel above its trigger scrolls near the top and never turns below", () => {
  const main = { left: 208, right: 992, top: 64, bottom: 692 };
  expect(placeAbove(box(300, 600), { width: 320, height: 200 }, main, "start")).toMatchObject({ top: 392 });
  expect(placeAbove(box(300, 80), { width: 320, height: 200 }, main, "start")).toMatchObject({
    top: 64,
    maxHeight: 8,
  });
  expect(placeAbove(box(900, 600), { width: 320, height: 200 }, main, "edge-safe").left).toBe(620);
});

test("the arrow of a bubble points at its anchor and keeps clear of the corners", () => {
  expect(placeBubble(box(100, 50), 200, 1000)).toEqual({ left: 100, top: 82, arrow: 22 });
  expect(placeBubble(box(960, 50), 200, 1000)).toEqual({ left: 792, top: 82, arrow: 178 });
});
