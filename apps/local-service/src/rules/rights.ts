import { forbidden, found, notFound } from "../server/refusal";
import { DAY, since } from "../store/clock";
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

/** Words and sound wait on a computer no longer than this. */
const DELIVERY_MS = 14 * DAY;

/** Whether more of a recorded meeting may still come. */
function isBeingRecorded(store: Store, { id, org_id, source, ...meeting }: Meeting): boolean {
  if (source !== "live" || meeting.deleted || since(meeting.created_at) > DELIVERY_MS) return false;
  if (!meeting.ended_at) return true;
  const sound = store.recordings.where(({ session_id }) => session_id === id);
  if (sound.length > 0) return sound.some(({ state }) => state === "uploading" || state === "finalizing");
  const recorder = store.members.find(
    (member) => member.org_id === org_id && member.user_id === meeting.created_by,
  );
  return recorder !== undefined && savesAudio(recorder);
}

/** Who has recorded it or, once he has left the folder and all of it is here, the folder's owner. */
export function isRecorderOf(store: Store, member: Member, meeting: Meeting): boolean {
  const folder = store.folders.get(meeting.project_id);
  const hasLeft = folder && !folder.member_ids.includes(meeting.created_by);
  const recorder = hasLeft && !isBeingRecorded(store, meeting) ? folder.owner_id : meeting.created_by;
  return recorder === member.user_id;
}

/** Who may share a meeting and end its links. A folder's owner can close what a colleague has opened. */
export function managesShares(store: Store, member: Member, meeting: Meeting): boolean {
  const folder = store.folders.get(meeting.project_id);
  return (
    folder !== undefined &&
    isInFolder(folder, member) &&
    (folder.owner_id === member.user_id || isRecorderOf(store, member, meeting))
  );
}

/** The meeting for those acts that only the member who recorded it may do. */
export function ownMeeting(store: Store, member: Member, id: string): Meeting {
  const meeting = visibleMeeting(store, member, id);
  if (!isRecorderOf(store, member, meeting)) throw forbidden();
  return meeting;
}

/**
 * The meeting for recording and delivering it: whoever is removed from its folder meanwhile loses no word. Everybody
 * else needs the right that `orElse` asks for.
 */
export function recordedMeeting(
  store: Store,
  member: Member,
  id: string,
  orElse: typeof ownMeeting = ownMeeting,
): Meeting {
  const meeting = found(store.meetings.get(id));
  return hasRecorded(member, meeting) && isBeingRecorded(store, meeting)
    ? meeting
    : orElse(store, member, id);
}

const hasRecorded = (member: Member, { org_id, created_by }: Meeting): boolean =>
  created_by === member.user_id && org_id === member.org_id;

/** The meeting for asking what has arrived of it: who doesn't learn that it is there sends it again and again. */
export function deliveredMeeting(store: Store, member: Member, id: string): Meeting {
  const meeting = found(store.meetings.get(id));
  return hasRecorded(member, meeting) && !meeting.deleted ? meeting : visibleMeeting(store, member, id);
}

/** Whether this member's recordings keep their sound. */
export const savesAudio = (member: Member): boolean => member.saves_audio && member.audio_locked_by === null;
