import { expect, test } from "vitest";
import { EVERY_ITEM, itemsAddress } from "./items-view";

const FOLDER = "8d7f6c1e-0000-4000-8000-000000000001";

test("a view stands in its address, and nothing else does", () => {
  const view = { ...EVERY_ITEM, tab: "task", folder: FOLDER, q: " a&b ", offset: 20 } as const;
  expect(itemsAddress.write("ja", view)).toBe(`/ja/items?tab=task&folder=${FOLDER}&q=a%26b&offset=20`);
  expect(itemsAddress.write("en", EVERY_ITEM)).toBe("/en/items");
});

test.each([
  ["what no page has written", { tab: "foo", offset: "abc", q: " " }, {}],
  ["a page before the first", { offset: "-20" }, {}],
  ["repeated keys", { tab: ["task", "risk"], q: [" a ", "b"] }, { tab: "task", q: "a" }],
])("reads %s", (_what, query, view) => {
  expect(itemsAddress.read(query)).toEqual({ ...EVERY_ITEM, ...view });
});
