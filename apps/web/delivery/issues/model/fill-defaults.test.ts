import { expect, test } from "vitest";
import { fillDefaults } from "./fill-defaults";

const choices = (...labels: string[]) => labels.map((label) => ({ value: `id-${label}`, label }));

test.each([
  [["高", "中", "低"], "id-中"],
  [["A", "B", "C", "D"], "id-C"],
  [["A"], "id-A"],
  [[], undefined],
])("of the priorities %j Backlog's issues begin with %s", (labels, expected) => {
  const { priority_id } = fillDefaults("backlog", {}, { priorities: choices(...labels) });
  expect(priority_id).toBe(expected);
});

test("only what is required and empty is filled", () => {
  const options = { issue_types: choices("Task", "Bug"), priorities: choices("High", "Low") };
  expect(fillDefaults("jira", {}, options)).toEqual({ issue_type_name: "id-Task" });
  expect(fillDefaults("backlog", { issue_type_id: "old" }, options)).toEqual({
    issue_type_id: "old",
    priority_id: "id-Low",
  });
});
