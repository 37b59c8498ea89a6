import { forbidden, found, notFound } from "../server/refusal";
import type { Folder } from "../store/records/folders";
import type { Meeting } from "../store/records/meetings";
import type { Member } from "../store/records/people";
import type { Store } from "../store/store";

export const isInFolder = (folder: Folder, { user_id, org_id }: Member): boolean =>
  folder.org_id === org_id && folder.member_ids.includes(user_id);

export const visibleFolders = (store: Store, member: Member): Folder[] =>
  store.folders.where((folder) => isInFolder(folder, member));

/** The folder, or 404 for everybody outside it. */
export function visibleFolder(store: Store, member: Member, id: string): Folder {
  const folder = found(store.folders.get(id));
  if (!isInFolder(folder, member)) throw notFound();
  return folder;
}

/** What the member may see and has not been deleted; a folder opens all its meetings, older ones too. */
export function visibleMeetings(store: Store, member: Member): Meeting[] {
  const folders = new Set(visibleFolders(store, member).map(({ id }) => id));
  return store.meetings.where((meeting) => !meeting.deleted && folders.has(meeting.project_id));
}

/** The meeting, or 404 for everybody who may not see it. */
export function visibleMeeting(store: Store, member: Member, id: string): Meeting {
  const meeting = found(store.meetings.get(id));
  if (meeting.deleted) throw notFound();
  visibleFolder(store, member, meeting.project_id);
  return meeting;
}

export const isRecorderOf = (member: Member, meeting: Meeting): boolean =>
  meeting.created_by === member.user_id;

/** The meeting for those acts that only the member who recorded it may do. */
export function ownMeeting(store: Store, member: Member, id: string): Meeting {
  const meeting = visibleMeeting(store, member, id);
  if (!isRecorderOf(member, meeting)) throw forbidden();
  return meeting;
}

/** Whether this member's recordings keep their sound. */
export const savesAudio = (member: Member): boolean => member.saves_audio && member.audio_locked_by === null;
