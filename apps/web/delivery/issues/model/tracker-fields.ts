import type { ConnectorOptions } from "@rurove/api-client/resources/connectors";
import type { TrackerConfig } from "@rurove/api-client/resources/external-actions";
import { TRACKERS, type Tracker } from "@rurove/desktop-contract/connectors";

export interface TrackerFieldSpec {
  /** The tracker's own name of the field */
  key: string;
  label:
    | "targetProject"
    | "issueType"
    | "priority"
    | "milestone"
    | "category"
    | "labels"
    | "components"
    | "parentIssue"
    | "assignee";
  /** What the tracker offers for it; an issue is searched for */
  catalog: keyof ConnectorOptions | null;
  control: "one" | "many" | "issue";
  required?: boolean;
  /** Never the same for all items of a type */
  perItem?: boolean;
  /** Stays as it was stored: nobody sees or changes it here */
  hidden?: boolean;
  /** Not every project lets everybody be chosen. */
  hideWhenEmpty?: boolean;
}

const PARENT: TrackerFieldSpec = {
  key: "parent_issue_key",
  label: "parentIssue",
  catalog: null,
  control: "issue",
  perItem: true,
};
const ASSIGNEE: TrackerFieldSpec = {
  key: "assignee_id",
  label: "assignee",
  catalog: "assignees",
  control: "one",
  perItem: true,
  hideWhenEmpty: true,
};

/** What an issue can be given, in the order in which it is asked for. A further tracker is a further row. */
export const TRACKER_FIELD_SPECS: Readonly<Record<Tracker, readonly TrackerFieldSpec[]>> = {
  backlog: [
    { key: "project_id", label: "targetProject", catalog: "projects", control: "one", required: true },
    { key: "issue_type_id", label: "issueType", catalog: "issue_types", control: "one", required: true },
    { key: "priority_id", label: "priority", catalog: "priorities", control: "one", required: true },
    { key: "milestone_id", label: "milestone", catalog: "milestones", control: "many", hidden: true },
    { key: "category_id", label: "category", catalog: "categories", control: "many" },
    PARENT,
    ASSIGNEE,
  ],
  jira: [
    { key: "project_key", label: "targetProject", catalog: "projects", control: "one", required: true },
    { key: "issue_type_name", label: "issueType", catalog: "issue_types", control: "one", required: true },
    { key: "priority_name", label: "priority", catalog: "priorities", control: "one" },
    { key: "labels", label: "labels", catalog: "labels", control: "many" },
    { key: "components", label: "components", catalog: "components", control: "many" },
    PARENT,
    ASSIGNEE,
  ],
};

/** What each tracker calls a field */
const keysOf = (label: TrackerFieldSpec["label"]) =>
  Object.fromEntries(
    TRACKERS.map((tracker) => [
      tracker,
      TRACKER_FIELD_SPECS[tracker].find((spec) => spec.label === label)?.key ?? "",
    ]),
  ) as Record<Tracker, string>;

export const TRACKER_PROJECT_FIELD = keysOf("targetProject");
export const TRACKER_ISSUE_TYPE_FIELD = keysOf("issueType");

export const toValueList = (value: string | readonly string[] | null | undefined): string[] =>
  [value ?? []].flat().filter((entry) => entry !== "");

export const missingRequiredFields = (tracker: Tracker, config: TrackerConfig): string[] =>
  TRACKER_FIELD_SPECS[tracker]
    .filter(({ key, required }) => required && toValueList(config[key]).length === 0)
    .map(({ key }) => key);

/** The same for two issues exactly when they agree in everything that is remembered for their type. */
export const sharedFieldsKey = (tracker: Tracker, config: TrackerConfig): string =>
  JSON.stringify(
    TRACKER_FIELD_SPECS[tracker].filter(({ perItem }) => !perItem).map(({ key }) => toValueList(config[key])),
  );

export const fieldLabelOf = (tracker: Tracker, key: string): TrackerFieldSpec["label"] | null =>
  TRACKER_FIELD_SPECS[tracker].find((spec) => spec.key === key)?.label ?? null;
