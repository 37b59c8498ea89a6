import type { ConnectorOptions } from "@rurove/api-client/resources/connectors";
import type { CsvExportRequest, TrackerOperation } from "@rurove/api-client/resources/external-actions";
import type { Tracker } from "@rurove/desktop-contract/connectors";
import { toValueList } from "../issues/model/tracker-fields";

/** What was chosen for an issue, in the words that the tracker's import knows. */
export function csvRowFields(
  provider: Tracker,
  { config, due_date }: Pick<TrackerOperation, "config" | "due_date">,
  options: ConnectorOptions,
): CsvExportRequest["rows"][number]["fields"] {
  const values = (key: string) => toValueList(config[key]);
  const labels = (key: string, list: keyof ConnectorOptions) =>
    values(key).map((value) => options[list]?.find((option) => option.value === value)?.label ?? value);
  const value = (key: string) => values(key)[0] ?? null;
  const label = (key: string, list: keyof ConnectorOptions) => labels(key, list)[0] ?? null;

  if (provider === "jira")
    return {
      work_type: label("issue_type_name", "issue_types"),
      priority: label("priority_name", "priorities"),
      assignee: value("assignee_id"),
      due_date,
      labels: labels("labels", "labels"),
      components: labels("components", "components"),
      parent_key: value("parent_issue_key"),
    };
  return {
    work_type: label("issue_type_id", "issue_types"),
    priority: label("priority_id", "priorities"),
    assignee: label("assignee_id", "assignees"),
    due_date,
    categories: labels("category_id", "categories"),
  };
}
