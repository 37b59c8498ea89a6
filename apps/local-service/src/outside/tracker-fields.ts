import type { ConnectorOptions } from "@rurove/api-client/resources/connectors";
import type { Tracker } from "@rurove/desktop-contract/connectors";

interface TrackerFields {
  project: string;
  required: string[];
  /** Chosen for one item, never remembered for its type. */
  perItem: string[];
  /** Mean something in their project alone. */
  sticky: string[];
  /** Fields that take nothing but what the tracker offers. Labels are free. */
  choices: Record<string, keyof ConnectorOptions>;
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
    choices: {
      project_id: "projects",
      issue_type_id: "issue_types",
      priority_id: "priorities",
      milestone_id: "milestones",
      category_id: "categories",
      assignee_id: "assignees",
    },
  },
  jira: {
    project: "project_key",
    required: ["project_key", "issue_type_name"],
    perItem: ["parent_issue_key", "assignee_id"],
    sticky: ["issue_type_name", "priority_name", "labels", "components", "parent_issue_key", "assignee_id"],
    choices: {
      project_key: "projects",
      issue_type_name: "issue_types",
      priority_name: "priorities",
      components: "components",
      assignee_id: "assignees",
    },
  },
};
