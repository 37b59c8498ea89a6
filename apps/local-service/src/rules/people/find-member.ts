import { found } from "../../server/refusal";
import type { Meeting } from "../../store/records/meetings";
import type { Member, User } from "../../store/records/people";
import type { Store } from "../../store/store";

export const userByEmail = (store: Store, email: string): User =>
  found(store.users.find((user) => user.email === email.trim().toLowerCase()));

/** The member whom a lever names by address, in the organisation used last. */
export function memberByEmail(store: Store, email: string): Member {
  const user = userByEmail(store, email);
  const members = store.members.where((member) => member.user_id === user.id);
  return found(members.find((member) => member.org_id === user.last_org_id) ?? members[0]);
}

/** Who recorded a meeting, as a member: the costs are theirs. */
export const recorderOf = (store: Store, { org_id, created_by }: Meeting): Member =>
  found(store.members.find((member) => member.org_id === org_id && member.user_id === created_by));
