import { expect, it } from "vitest";
import { safeHttpsUrl } from "./safe-https-url";

it.each([
  ["https://komorebi.backlog.com/view/KMR-1", true],
  [" https://komorebi.backlog.com/view/KMR-1", false],
  ["http://komorebi.backlog.com/view/KMR-1", false],
  ["javascript:alert(1)//https://", false],
  ["https://", false],
  ["", false],
  [null, false],
])("%s: %s", (url, isSafe) => {
  expect(safeHttpsUrl(url)).toBe(isSafe ? url : null);
});
