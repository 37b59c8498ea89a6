import type { ProjectSummary } from "@rurove/api-client/resources/projects";
import type { MeetingList, MeetingListRow } from "@rurove/api-client/resources/sessions";

/** What the member does to a meeting. */
export type MeetingChange = { id: string } & (
  | { action: "favorite"; favorite: boolean }
  | { action: "rename"; title: string }
  | { action: "move"; folder: Pick<ProjectSummary, "id" | "name"> }
  | { action: "delete" }
);

export const favoriteToggle = ({ id, is_favorite }: MeetingListRow): MeetingChange => ({
  id,
  action: "favorite",
  favorite: !is_favorite,
});

/** The list as it is after a change, before the service has sent it anew. */
export function withMeetingChange(list: MeetingList, change: MeetingChange): MeetingList {
  const sessions =
    change.action === "delete"
      ? list.sessions.filter(({ id }) => id !== change.id)
      : list.sessions.map((row) => (row.id === change.id ? { ...row, ...changedFields(change) } : row));
  return { ...list, sessions };
}

function changedFields(change: Exclude<MeetingChange, { action: "delete" }>): Partial<MeetingListRow> {
  switch (change.action) {
    case "favorite":
      return { is_favorite: change.favorite };
    case "rename":
      return { title: change.title };
    case "move":
      return { project_id: change.folder.id, project_name: change.folder.name };
  }
}
