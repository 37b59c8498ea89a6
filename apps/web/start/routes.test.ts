import { expect, it } from "vitest";
import { canonicalAppPath } from "../navigation/canonical-app-path";
import { queryRecord } from "../navigation/define-route";
import { matchRoute } from "./routes";

const ID = "0d000000-0000-4000-8000-000000000001";

it.each([
  ["/ja/meetings/", { locale: "ja" }],
  ["/ja/meetings/new", { locale: "ja" }],
  ["/en/meetings/a%20b/review", { locale: "en", id: "a b" }],
  ["/vi/items/saved", { locale: "vi" }],
  ["/JA/meetings", undefined],
  ["/ja/meetings/abc", undefined],
  ["/ja/folders/%E0%A4%A", undefined],
])("reads %s", (path, params) => {
  expect(matchRoute(path)?.params).toEqual(params);
});

it("knows the first page that fits by its own loader", () => {
  expect(matchRoute("/ja/items/saved")?.page).not.toBe(matchRoute("/ja/items")?.page);
});

it("keeps every value of a repeated query key", () => {
  expect(queryRecord(new URL("rurove://app/x?types=a&types=b&types=c&q=x"))).toEqual({
    types: ["a", "b", "c"],
    q: "x",
  });
});

it.each([
  [`/ja/sessions/${ID}/review`, `/ja/meetings/${ID}/review`],
  ["/vi/projects", "/vi/folders"],
  [`/ja/projects/${ID}/`, `/ja/folders/${ID}/`],
  [`/ja/sessions/${ID}`, `/ja/sessions/${ID}`],
  ["/xx/sessions", "/xx/sessions"],
  ["/ja/items", "/ja/items"],
])("turns the service's path %s into %s", (path, expected) => {
  expect(canonicalAppPath(path)).toBe(expected);
});
