import { expect, test } from "vitest";
import type { Binding } from "../store/records/connectors";
import { rememberSettings } from "./remember-settings";

test("items with the same settings are remembered together, in whatever order the fields were filled in", () => {
  const binding = { provider: "backlog", defaults: { project: null, by_type: {} } } as unknown as Binding;
  rememberSettings(binding, [
    { type: "task", config: { project_id: "KMR", issue_type_id: "11", priority_id: "3" } },
    { type: "task", config: { priority_id: "3", issue_type_id: "11", project_id: "KMR" } },
    { type: "decision", config: { project_id: "KMR", issue_type_id: "11" } },
    { type: "decision", config: { project_id: "KMR", issue_type_id: "12" } },
  ]);
  expect(binding.defaults.by_type).toEqual({ task: { issue_type_id: "11", priority_id: "3" } });
});
