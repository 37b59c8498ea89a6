import { expect, it } from "vitest";
import { backlogSpaceOf } from "./backlog-space";

it.each([
  ["https://Komorebi.Backlog.com/dashboard", "komorebi.backlog.com"],
  ["  komorebi.backlog.jp/projects/KMR ", "komorebi.backlog.jp"],
  ["https://backlog.com", null],
  ["a.b.backlog.com", null],
  ["https://komorebi.backlog.com.evil.example/", null],
  ["https://evil.example/komorebi.backlog.com", null],
  ["komorebi", null],
  ["", null],
])("%s: %s", (address, space) => {
  expect(backlogSpaceOf(address)).toBe(space);
});
