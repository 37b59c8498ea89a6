import type { ConnectorOptions } from "@rurove/api-client/resources/connectors";
import type { CsvExportRequest, TrackerOperation } from "@rurove/api-client/resources/external-actions";
import type { Tracker } from "@rurove/desktop-contract/connectors";
import { toValueList } from "../issues/model/tracker-fields";

type Fields = NonNullable<CsvExportRequest["rows"][number]["fields"]>;

interface Chosen {
  value: (key: string) => string | null;
  /** As the tracker shows it */
  label: (key: string, list: keyof ConnectorOptions) => string | null;
  labels: (key: string, list: keyof ConnectorOptions) => string[];
}

/** What each tracker's import takes of an issue's fields. The service writes them into the columns. */
const FIELDS: Readonly<Record<Tracker, (chosen: Chosen) => Fields>> = {
  backlog: ({ label, labels }) => ({
    work_type: label("issue_type_id", "issue_types"),
    priority: label("priority_id", "priorities"),
    assignee: label("assignee_id", "assignees"),
    categories: labels("category_id", "categories"),
  }),
  jira: ({ value, label, labels }) => ({
    work_type: label("issue_type_name", "issue_types"),
    priority: label("priority_name", "priorities"),
    assignee: value("assignee_id"),
    labels: labels("labels", "labels"),
    components: labels("components", "components"),
    parent_key: value("parent_issue_key"),
  }),
};

/** What was chosen for an issue, in the words that the tracker's import knows. */
export function csvRowFields(
  provider: Tracker,
  { config, due_date }: Pick<TrackerOperation, "config" | "due_date">,
  options: ConnectorOptions,
): Fields {
  const values = (key: string) => toValueList(config[key]);
  const labels = (key: string, list: keyof ConnectorOptions) =>
    values(key).map((value) => options[list]?.find((option) => option.value === value)?.label ?? value);
  const chosen: Chosen = {
    value: (key) => values(key)[0] ?? null,
    label: (key, list) => labels(key, list)[0] ?? null,
    labels,
  };
  return { ...FIELDS[provider](chosen), due_date };
}
