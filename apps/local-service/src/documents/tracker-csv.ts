import { itemDescription } from "@rurove/api-client/item-description";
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

// Its labels are Japanese in every language, also where the page shows the file before it is made.
const description = ({ item }: Row) => itemDescription(item, "ja");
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

/** Spreadsheets would carry it out; trackers leave the blank out. */
const withoutFormula = (cell: string): string => (/^[=+\-@\t\r]/.test(cell) ? ` ${cell}` : cell);

export const trackerCsv = (tracker: Tracker, rows: Row[]): string =>
  stringify(
    rows.map((row) => Object.values(COLUMNS[tracker]).map((read) => withoutFormula(read(row) ?? ""))),
    {
      header: true,
      columns: Object.keys(COLUMNS[tracker]),
      bom: true,
      record_delimiter: "windows",
      // A line feed alone also ends a row for many readers.
      quoted_match: /\n/,
    },
  );
