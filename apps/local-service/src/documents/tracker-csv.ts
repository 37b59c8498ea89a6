import type { Tracker } from "@rurove/desktop-contract/connectors";
import { stringify } from "csv-stringify/sync";
import type { MinutesItem } from "../drafting/minutes-item";

/** What the member chose for a row besides the item itself. */
export interface CsvFields {
  work_type?: string | null;
  priority?: string | null;
  assignee?: string | null;
  due_date?: string | null;
  labels?: string[];
  components?: string[];
  categories?: string[];
  parent_key?: string | null;
}

type Row = { item: MinutesItem; fields: CsvFields };
type Columns = Record<string, (row: Row) => string | null | undefined>;

/** The details, and below them who and until when as the minutes say it: trackers have no field for such words. */
const description = ({ item }: Row): string => {
  const stated = [
    item.assignee_text && `担当者: ${item.assignee_text}`,
    item.due_text && `期限: ${item.due_text}`,
  ].filter(Boolean);
  return stated.length === 0
    ? item.detail
    : [item.detail, "", "議事録の記載", ...stated].join("\n").trimStart();
};

const title = ({ item }: Row) => item.title;
const workType = ({ fields }: Row) => fields.work_type;
const priority = ({ fields }: Row) => fields.priority;
const assignee = ({ fields }: Row) => fields.assignee;
const dueDate = ({ fields }: Row) => fields.due_date;
const empty = () => "";

/** The columns that each tracker's import expects, in its order. */
const COLUMNS: Record<Tracker, Columns> = {
  backlog: {
    Subject: title,
    Description: description,
    "Issue Type": workType,
    Assignee: assignee,
    "Start Date": empty,
    "Due Date": dueDate,
    "Estimated Hours": empty,
    "Actual Hours": empty,
    Categories: ({ fields }) => fields.categories?.join(", "),
    Version: empty,
    Milestones: empty,
    Priority: priority,
    "Parent issue": empty,
  },
  jira: {
    Summary: title,
    Assignee: assignee,
    Reporter: empty,
    WorkType: workType,
    Description: description,
    Priority: priority,
    "Due date": dueDate,
    Labels: ({ fields }) => fields.labels?.join(", "),
    Components: ({ fields }) => fields.components?.join(", "),
    Parent: ({ fields }) => fields.parent_key,
  },
};

export const trackerCsv = (tracker: Tracker, rows: Row[]): string =>
  stringify(
    rows.map((row) => Object.values(COLUMNS[tracker]).map((read) => read(row) ?? "")),
    {
      header: true,
      columns: Object.keys(COLUMNS[tracker]),
      bom: true,
      record_delimiter: "windows",
      // A line feed alone also ends a row for many readers.
      quoted_match: /\n/,
    },
  );
