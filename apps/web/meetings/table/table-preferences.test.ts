import { expect, it } from "vitest";
import { storedColumnWidths } from "./column-widths";
import { DEFAULT_COLUMN_ORDER, dropColumn, moveColumn, storedColumnOrder } from "./columns";

const defaults = storedColumnWidths.read(null);

it.each([
  ["nothing", null, DEFAULT_COLUMN_ORDER],
  ["what is no JSON", "{", DEFAULT_COLUMN_ORDER],
  [
    "an order without the newest columns",
    '["minutes","startedAt","createdBy","actions"]',
    ["project", "minutes", "startedAt", "duration", "createdBy", "actions"],
  ],
  [
    "one with a column twice and one that has gone",
    '["actions","room","actions","project","createdBy","startedAt","duration","minutes"]',
    ["actions", "project", "createdBy", "startedAt", "duration", "minutes"],
  ],
])("completes %s", (_, stored, order) => {
  expect(storedColumnOrder.read(stored)).toEqual(order);
});

it("moves a column past its neighbour, or to where it is dropped", () => {
  const stored = storedColumnOrder.read('["actions","project","createdBy","startedAt","duration","minutes"]');
  expect(moveColumn(stored, "actions", "left")).toBe(stored);
  expect(moveColumn(stored, "actions", "right").slice(0, 2)).toEqual(["project", "actions"]);
  expect(dropColumn(stored, "actions", "createdBy").slice(0, 3)).toEqual(["project", "createdBy", "actions"]);
  expect(dropColumn(stored, "minutes", "project").slice(0, 3)).toEqual(["actions", "minutes", "project"]);
});

it("keeps stored widths within their limits, one by one", () => {
  const stored = '{"session":2000,"project":"wide","startedAt":130.6}';
  expect(storedColumnWidths.read(stored)).toEqual({ ...defaults, session: 960, startedAt: 131 });
  expect(storedColumnWidths.read("[]")).toEqual(defaults);
});
