import { expect, it } from "vitest";
import { placeDayView } from "./place-day-view";

const calendar = { width: 1000, height: 800 };
const view = { width: 348, height: 400 };
const cell = (left: number, top: number) => ({ left, top, width: 200, height: 150 });

it.each([
  ["to the right of a day on the left", cell(0, 100), { left: 206, top: 96 }],
  ["to the left of a day on the right", cell(800, 100), { left: 446, top: 96 }],
  ["further up beside a day at the bottom", cell(0, 650), { left: 206, top: 392 }],
])("stands %s", (_, day, place) => {
  expect(placeDayView(day, view, calendar)).toEqual(place);
});
