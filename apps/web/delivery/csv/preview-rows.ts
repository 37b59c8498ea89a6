import { itemDescription } from "@rurove/api-client/item-description";
import type { ExternalActionItem } from "@rurove/api-client/resources/external-actions";
import type { Tracker } from "@rurove/desktop-contract/connectors";

/** The columns of the file that each tracker imports, in its order. The words are the tracker's own. */
const COLUMNS = {
  backlog: [
    "Subject",
    "Description",
    "Issue Type",
    "Assignee",
    "Start Date",
    "Due Date",
    "Estimated Hours",
    "Actual Hours",
    "Categories",
    "Version",
    "Milestones",
    "Priority",
    "Parent issue",
  ],
  jira: [
    "Summary",
    "Assignee",
    "Reporter",
    "WorkType",
    "Description",
    "Priority",
    "Due date",
    "Labels",
    "Components",
    "Parent",
  ],
} as const satisfies Record<Tracker, readonly string[]>;

export const TITLE_COLUMN = 0;
export const DESCRIPTION_COLUMN = "Description";

/** What stands in the file before anybody has set anything in the tracker */
export const previewRows = (provider: Tracker, items: readonly ExternalActionItem[]) => ({
  columns: COLUMNS[provider],
  rows: items.map((item) =>
    COLUMNS[provider].map((column, index) => {
      if (index === TITLE_COLUMN) return item.title;
      // In the file its labels are Japanese in every language.
      return column === DESCRIPTION_COLUMN ? itemDescription(item, "ja") : "";
    }),
  ),
});
