import { expect, it } from "vitest";
import { columnWidthsOf } from "./column-widths";
import { columnOrderOf, DEFAULT_COLUMN_ORDER, dropColumn, moveColumn } from "./columns";
import { pageSizeOf } from "./use-table-rows";

const defaults = columnWidthsOf(null);

it.each([
  ["nothing", null],
  ["what is no JSON", "{"],
  ["a column twice", '["project","project","startedAt","duration","minutes","actions"]'],
  ["too few columns", '["project"]'],
])("takes the default order for %s", (_, stored) => {
  expect(columnOrderOf(stored)).toEqual(DEFAULT_COLUMN_ORDER);
});

it("moves a column past its neighbour, or to where it is dropped", () => {
  const stored = columnOrderOf('["actions","project","createdBy","startedAt","duration","minutes"]');
  expect(moveColumn(stored, "actions", "left")).toBe(stored);
  expect(moveColumn(stored, "actions", "right").slice(0, 2)).toEqual(["project", "actions"]);
  expect(dropColumn(stored, "actions", "createdBy").slice(0, 3)).toEqual(["project", "createdBy", "actions"]);
  expect(dropColumn(stored, "minutes", "project").slice(0, 3)).toEqual(["actions", "minutes", "project"]);
});

it("keeps stored widths within their limits, one by one", () => {
  const stored = '{"session":1000,"project":"wide","startedAt":130.6}';
  expect(columnWidthsOf(stored)).toEqual({ ...defaults, session: 640, startedAt: 131 });
  expect(columnWidthsOf("[]")).toEqual(defaults);
});

it("shows a title that was squeezed while another column got its width as it was left", () => {
  const titleOf = (session: number) => columnWidthsOf(JSON.stringify({ session })).session;
  expect([200, 224, 279, 100].map(titleOf)).toEqual([200, 224, 279, 280]);
});

it("knows only its own page sizes", () => {
  expect(["50", "25", null].map(pageSizeOf)).toEqual([50, 20, 20]);
});
