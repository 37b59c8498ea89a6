import type { Tracker } from "@rurove/desktop-contract/connectors";
import type { Binding, IssueConfig } from "../store/records/connectors";
import type { Folder } from "../store/records/folders";
import type { Store } from "../store/store";
import { TRACKER_FIELDS } from "./tracker-fields";
import { trackerChoices, trackerIssues } from "./trackers";

/** What keeps a tracker from making the issue: required fields without a value, and values that it doesn't know. */
export function refusedFields(store: Store, binding: Binding, folder: Folder, config: IssueConfig): string[] {
  const fields = TRACKER_FIELDS[binding.provider as Tracker];
  const valuesOf = (field: string) => [config[field] ?? []].flat().filter((value) => value !== "");
  const [project = ""] = valuesOf(fields.project);
  const offered = trackerChoices(store, binding, folder, project);

  const refused = fields.required.filter((field) => valuesOf(field).length === 0);
  for (const [field, name] of Object.entries(fields.choices)) {
    // Nothing can be told of the others while the project is unknown.
    const options = offered[name];
    const isKnown = (value: string) => !options || options.some((option) => option.value === value);
    if (!valuesOf(field).every(isKnown)) refused.push(field);
  }
  const issues = trackerIssues(store, binding).map(({ value }) => value);
  const isParent = (key: string) => key.startsWith(`${project}-`) && issues.includes(key);
  if (!valuesOf("parent_issue_key").every(isParent)) refused.push("parent_issue_key");
  return refused;
}
