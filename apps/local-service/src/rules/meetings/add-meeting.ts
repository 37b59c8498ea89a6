import { found } from "../../server/refusal";
import { newId } from "../../store/ids";
import type { Meeting } from "../../store/records/meetings";
import type { Member } from "../../store/records/people";
import type { Store } from "../../store/store";

/** Stores a new meeting with a copy of its recorder's own terms, which later changes of them leave alone. */
export function addMeeting(store: Store, recorder: Member, meeting: Meeting): Meeting {
  found(store.folders.get(meeting.project_id)).has_held_meetings = true;
  for (const term of store.terms.where(
    ({ scope, owner_id }) => scope === "user" && owner_id === recorder.id,
  )) {
    store.terms.put({ ...term, id: newId(), scope: "session", owner_id: meeting.id });
  }
  return store.meetings.put(meeting);
}
