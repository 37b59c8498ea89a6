import type { ApiClient } from "@rurove/api-client/create-client";
import type { ProjectSummary } from "@rurove/api-client/resources/projects";
import { getRecordingState } from "@rurove/api-client/resources/recording";
import {
  deleteSession,
  type MeetingList,
  type MeetingListRow,
  moveSession,
  renameSession,
  setSessionFavorite,
} from "@rurove/api-client/resources/sessions";
import { forgetMeeting } from "../kept-here/forget-meeting";
import { repeatUnanswered } from "../saving/repeat-unanswered";
import { refusalOf } from "../service/refusal";

/** What the member does to a meeting: both the request and its effect. */
export type MeetingChange = { id: string } & (
  | { action: "favorite"; favorite: boolean }
  | { action: "rename"; title: string }
  | { action: "move"; folder: Pick<ProjectSummary, "id" | "name"> }
  | { action: "delete" }
);

export const favoriteToggle = ({
  id,
  is_favorite,
}: Pick<MeetingListRow, "id" | "is_favorite">): MeetingChange => ({
  id,
  action: "favorite",
  favorite: !is_favorite,
});

/** Has the service carry out a change. */
export async function requestChange(client: ApiClient, change: MeetingChange): Promise<void> {
  switch (change.action) {
    case "favorite":
      await repeatUnanswered(() => setSessionFavorite(client, change.id, change.favorite));
      break;
    case "rename":
      await repeatUnanswered(() => renameSession(client, change.id, change.title));
      break;
    case "move":
      await repeatUnanswered(() => moveSession(client, change.id, change.folder.id));
      break;
    case "delete":
      await deleteSession(client, change.id).catch(async (error: unknown) => {
        // Deleted elsewhere meanwhile, or by this very request, whose answer got lost.
        if (!isGone(error) && !(mayBeDone(error) && (await isDeleted(client, change.id)))) throw error;
      });
      void forgetMeeting(change.id);
  }
}

const isGone = (error: unknown): boolean => refusalOf(error).kind === "notFound";
const mayBeDone = (error: unknown): boolean => ["noAnswer", "failed"].includes(refusalOf(error).kind);
const isDeleted = (client: ApiClient, id: string): Promise<boolean> =>
  getRecordingState(client, id).then(() => false, isGone);

/** Whether a refusal means that the meeting is no longer what the page shows. */
export const isOutdated = (error: unknown): boolean =>
  ["notFound", "conflict"].includes(refusalOf(error).kind);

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
