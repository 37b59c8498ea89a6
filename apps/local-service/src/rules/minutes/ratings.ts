import type { Minutes, Rating } from "../../store/records/minutes";
import type { Member } from "../../store/records/people";
import type { Store } from "../../store/store";
import { minutesOf } from "../meeting-state";

export const ratingOf = (store: Store, member: Member, minutes: Minutes): Rating => {
  const id = `${minutes.id}.${member.id}`;
  return (
    store.ratings.get(id) ?? {
      id,
      due: false,
      snoozed_until: null,
      submitted: false,
      scores: { transcript: null, minutes: null, ux: null },
      comments: { transcript: "", minutes: "", ux: "" },
      other: "",
    }
  );
};

/** Whoever approves a meeting's first minutes is asked how they were. */
export function rateFirstApproval(store: Store, member: Member, minutes: Minutes): void {
  const approvedBefore = minutesOf(store, { id: minutes.session_id }).some(
    ({ status }) => status === "approved",
  );
  if (!approvedBefore) store.ratings.put({ ...ratingOf(store, member, minutes), due: true });
}
