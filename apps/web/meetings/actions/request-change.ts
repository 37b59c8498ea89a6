import type { ApiClient } from "@rurove/api-client/create-client";
import {
  deleteSession,
  moveSession,
  renameSession,
  setSessionFavorite,
} from "@rurove/api-client/resources/sessions";
import type { MeetingChange } from "./meeting-change";

/** Has the service carry out a change. */
export function requestChange(client: ApiClient, change: MeetingChange): Promise<unknown> {
  switch (change.action) {
    case "favorite":
      return setSessionFavorite(client, change.id, change.favorite);
    case "rename":
      return renameSession(client, change.id, change.title);
    case "move":
      return moveSession(client, change.id, change.folder.id);
    case "delete":
      return deleteSession(client, change.id);
  }
}
