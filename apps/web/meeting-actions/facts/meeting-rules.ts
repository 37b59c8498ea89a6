import type { MeetingListRow } from "@rurove/api-client/resources/sessions";

type Row<Field extends keyof MeetingListRow> = Pick<MeetingListRow, Field>;

/** What a page must know of a meeting to have it changed */
export type ChangeableMeeting = Row<
  "id" | "title" | "project_id" | "is_favorite" | "session_status" | "can_manage" | "can_delete"
>;

const hasMinutes = ({ minutes_status }: Row<"minutes_status">): boolean =>
  minutes_status === "draft" || minutes_status === "approved";

/** A meeting whose minutes exist never counts as failed, whatever happened since. */
export const isFailedMeeting = (row: Row<"session_status" | "minutes_status">): boolean =>
  row.session_status === "failed" && !hasMinutes(row);

/** A bot's meeting that never began: there was nothing to write minutes from. */
export const isKeptOutBot = (
  row: Row<"source" | "started_at" | "session_status" | "minutes_status">,
): boolean => row.source === "meeting_bot" && row.started_at === null && isFailedMeeting(row);

/** Whether the meeting can be watched now. */
export const isBotLive = (row: Row<"bot_live">, liveBots: boolean): boolean => liveBots && row.bot_live;

/** Recording or being drafted: its title and place are in use. */
export const isBusyMeeting = ({ session_status }: Row<"session_status">): boolean =>
  session_status === "recording" || session_status === "generating";

export const canManageSession = (row: Row<"can_manage" | "session_status">): boolean =>
  row.can_manage && !isBusyMeeting(row);

export const canDeleteSession = (row: Row<"can_manage" | "can_delete" | "session_status">): boolean =>
  row.can_delete ?? canManageSession(row);

/** Whether a selection may hold it. */
export const canSelectMeeting = (row: ChangeableMeeting): boolean =>
  canManageSession(row) || canDeleteSession(row);
