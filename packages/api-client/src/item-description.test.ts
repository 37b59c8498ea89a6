import { expect, test } from "vitest";
import { itemDescription } from "./item-description";
import { byItemField } from "./item-fields";

test("what the minutes say of an item stands below it in their language", () => {
  const item = { ...byItemField(() => null), detail: "Move the data" };
  const stated = { ...item, assignee_text: "Emma", due_text: "Friday" };
  expect(itemDescription(stated, "en")).toBe(
    "Move the data\n\nFrom the minutes\nAssignee: Emma\nDue: Friday",
  );
  expect(itemDescription(item, "en")).toBe("Move the data");
});
