import { expect, test } from "vitest";
import type { MinutesItem } from "../drafting/minutes-item";
import { itemDescription } from "./item-description";

test("what the minutes say of an item stands below it in their language", () => {
  const item = { detail: "Move the data", assignee_text: "Emma", due_text: "Friday" } as MinutesItem;
  expect(itemDescription(item, "en")).toBe("Move the data\n\nFrom the minutes\nAssignee: Emma\nDue: Friday");
  expect(itemDescription({ ...item, assignee_text: null, due_text: null }, "en")).toBe("Move the data");
});
