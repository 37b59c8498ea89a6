import type { ProjectSummary } from "@rurove/api-client/resources/projects";
import { getRecordingState } from "@rurove/api-client/resources/recording";
import {
  deleteSession,
  listSessions,
  type MeetingList,
  type MeetingListRow,
  moveSession,
  renameSession,
  setSessionFavorite,
} from "@rurove/api-client/resources/sessions";
import { forgetMeeting } from "../kept-here/forget-meeting";
import { changeOf, wordsNow } from "../saving/change-texts";
import type { Change } from "../saving/send-change";
import { changedPart } from "../service/changed";
import { ignoreGone } from "../service/refusal";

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

/** How the service carries it out. The title tells the member which meeting it was. */
export function changeOfMeeting(change: MeetingChange, title: string): Change<unknown> {
  const { id, action } = change;
  const onDone = () => changedPart(listSessions, (list) => withMeetingChange(list, change));
  const same = { of: `${action} ${id}`, texts: changeOf(title), ifLost: "again", onDone } as const;
  switch (action) {
    case "favorite":
      return { ...same, send: (client) => setSessionFavorite(client, id, change.favorite) };
    case "rename":
      return { ...same, send: (client) => renameSession(client, id, change.title) };
    case "move":
      return { ...same, send: (client) => moveSession(client, id, change.folder.id) };
    case "delete":
      return {
        ...same,
        texts: () => ({ failed: wordsNow("settings.navigation")("notDeleted", { name: title }) }),
        send: (client) => deleteSession(client, id).catch(ignoreGone),
        ifLost: (client) =>
          getRecordingState(client, id).then(
            () => null,
            (error) => {
              ignoreGone(error);
              return true;
            },
          ),
        onDone() {
          onDone();
          void forgetMeeting(id);
        },
      };
  }
}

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
