import { found } from "../../server/refusal";
import type { Member, User } from "../../store/records/people";
import type { Store } from "../../store/store";

const plain = (text: string): string => text.replace(/\s/g, "").toLowerCase();

/** Active members of the same organisation by name, the caller left out; `q` is looked for in names and addresses. */
export const colleagues = (store: Store, { org_id, user_id }: Member, q = ""): User[] =>
  store.members
    .where((other) => other.org_id === org_id && other.state === "active" && other.user_id !== user_id)
    .map((other) => found(store.users.get(other.user_id)))
    .filter(({ display_name, email }) => plain(display_name + email).includes(plain(q)))
    .sort((a, b) => a.display_name.localeCompare(b.display_name, "ja"));

export const person = ({ id, display_name, email }: User) => ({ id, display_name, email });
