import { expect, test } from "vitest";
import { myListAddress, startOf } from "./my-list-view";

test.each([
  ["due=today&q=abc&offset=20", "due=today&q=abc&offset=20"],
  ["tab=done&due=today", "tab=done"],
  ["tab=done&sort=meeting", "tab=done"],
  ["tab=done&sort=saved", "tab=done&sort=saved"],
  ["due=later&type=foo&offset=1.5", ""],
  ["offset=20x", ""],
])("the address ?%s stands for ?%s", (query, same) => {
  const view = myListAddress.read(Object.fromEntries(new URLSearchParams(query)));
  expect(myListAddress.write("ja", view)).toBe(`/ja/items/saved${same && `?${same}`}`);
});

test("another tab has neither the due filter nor the order of the one before", () => {
  const view = myListAddress.read({ due: "week", sort: "saved" });
  expect(myListAddress.write("ja", { ...view, ...startOf("done") })).toBe("/ja/items/saved?tab=done");
});
