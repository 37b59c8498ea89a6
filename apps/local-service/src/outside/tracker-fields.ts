import type { Tracker } from "@rurove/desktop-contract/connectors";

interface TrackerFields {
  project: string;
  required: string[];
  /** Chosen for one item, never remembered for its type. */
  perItem: string[];
  /** Mean something in their project alone. */
  sticky: string[];
}

export const TRACKER_FIELDS: Record<Tracker, TrackerFields> = {
  backlog: {
    project: "project_id",
    required: ["project_id", "issue_type_id", "priority_id"],
    perItem: ["parent_issue_key", "assignee_id"],
    sticky: [
      "issue_type_id",
      "priority_id",
      "milestone_id",
      "category_id",
      "parent_issue_key",
      "assignee_id",
    ],
  },
  jira: {
    project: "project_key",
    required: ["project_key", "issue_type_name"],
    perItem: ["parent_issue_key", "assignee_id"],
    sticky: ["issue_type_name", "priority_name", "labels", "components", "parent_issue_key", "assignee_id"],
  },
};
