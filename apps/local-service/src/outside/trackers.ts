import type { Tracker } from "@rurove/desktop-contract/connectors";

export interface Option {
  value: string;
  label: string;
}

export interface TrackerChoices {
  projects: Option[];
  issue_types?: Option[];
  priorities?: Option[];
  milestones?: Option[];
  categories?: Option[];
  assignees?: Option[];
  labels?: Option[];
  components?: Option[];
}

const named = (...labels: string[]): Option[] => labels.map((label) => ({ value: label, label }));
const numbered = (first: number, ...labels: string[]): Option[] =>
  labels.map((label, index) => ({ value: String(first + index), label }));

const PROJECTS: Option[] = [
  { value: "KMR", label: "マイページ刷新" },
  { value: "KZN", label: "社内改善" },
];

/** What a tracker offers for a new issue; it needs to know the project before it can tell more than the projects. */
export function trackerChoices(
  tracker: Tracker,
  project: string | undefined,
  assignees: Option[],
): TrackerChoices {
  if (!PROJECTS.some(({ value }) => value === project)) return { projects: PROJECTS };
  return tracker === "backlog"
    ? {
        projects: PROJECTS,
        issue_types: numbered(11, "タスク", "バグ", "要望"),
        priorities: numbered(2, "高", "中", "低"),
        milestones: numbered(21, "公開前", "公開後"),
        categories: numbered(31, "画面", "サーバー", "文言"),
        assignees,
      }
    : {
        projects: PROJECTS,
        issue_types: named("Task", "Story"),
        priorities: named("High", "Medium", "Low"),
        labels: named("公開", "移行"),
        components: named("Web", "Mail"),
        assignees,
      };
}

/** Issues that were there before anything was sent: parents for new ones. */
export const TRACKER_ISSUES: Option[] = [
  { value: "KMR-1", label: "マイページの公開" },
  { value: "KMR-12", label: "結合テスト" },
  { value: "KMR-20", label: "データ移行" },
  { value: "KZN-1", label: "棚と置き場の見直し" },
];

export const issueUrl = (tracker: Tracker, address: string, key: string): string =>
  `https://${address}/${tracker === "backlog" ? "view" : "browse"}/${key}`;
