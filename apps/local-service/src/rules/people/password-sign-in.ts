import { tooMany, unauthorized } from "../../server/refusal";
import { fromNow, isPast, MINUTE, since } from "../../store/clock";
import type { User } from "../../store/records/people";
import type { Store } from "../../store/store";
import { isPassword } from "./passwords";

const ATTEMPTS = 10;
const LOCK_MS = 15 * MINUTE;

export const refuseWhileLocked = (user: User): void => {
  if (!user.locked_until || isPast(user.locked_until)) return;
  throw tooMany(Math.ceil(-since(user.locked_until) / 1000), { reason: "login_locked" });
};

export const isPasswordOf = (user: User, password: string): boolean => {
  const right = user.password !== null && isPassword(password, user.password);
  user.wrong_passwords = right ? 0 : user.wrong_passwords + 1;
  if (user.wrong_passwords >= ATTEMPTS) {
    user.wrong_passwords = 0;
    user.locked_until = fromNow(LOCK_MS);
  }
  return right;
};

export const activeMemberships = (store: Store, user_id: string) =>
  store.members.where((member) => member.user_id === user_id && member.state === "active");

/** The organisation used last, also when it has suspended the member since: that is how the member learns of it. */
export const firstOrganisation = (store: Store, user: User): string | null => {
  const active = activeMemberships(store, user.id);
  return user.last_org_id ?? (active.length === 1 ? (active[0]?.org_id ?? null) : null);
};

/** Who signs in, or the refusal: also while too many wrong passwords have locked the account. */
export function userWithPassword(
  store: Store,
  { email, password }: { email: string; password: string },
): User {
  const address = email.trim().toLowerCase();
  const user = store.users.find((candidate) => candidate.email === address);
  if (!user) throw unauthorized();
  refuseWhileLocked(user);
  if (!isPasswordOf(user, password)) {
    refuseWhileLocked(user);
    throw unauthorized();
  }
  return user;
}
