import type { ExternalActionItem } from "@rurove/api-client/resources/external-actions";
import type { Tracker } from "@rurove/desktop-contract/connectors";

type Row = Pick<ExternalActionItem, "title" | "detail" | "assignee_text" | "due_text">;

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

/** As the service writes them into the file, with its Japanese labels in every language. */
function descriptionOf({ detail, assignee_text, due_text }: Row): string {
  const spoken = [assignee_text && `担当者: ${assignee_text}`, due_text && `期限: ${due_text}`].filter(
    Boolean,
  );
  return [detail, spoken.length > 0 && ["議事録の記載", ...spoken].join("\n")].filter(Boolean).join("\n\n");
}

/** What stands in the file before anybody has set anything in the tracker */
export const previewRows = (provider: Tracker, items: readonly Row[]) => ({
  columns: COLUMNS[provider],
  rows: items.map((item) =>
    COLUMNS[provider].map((column, index) => {
      if (index === TITLE_COLUMN) return item.title;
      return column === DESCRIPTION_COLUMN ? descriptionOf(item) : "";
    }),
  ),
});
