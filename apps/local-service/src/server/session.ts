import { createHash, randomBytes } from "node:crypto";
import type { Context, MiddlewareHandler } from "hono";
import { deleteCookie, getCookie, setCookie } from "hono/cookie";
import type { Env, Service } from "../service";
import { DAY, fromNow, isPast } from "../store/clock";
import type { SignIn } from "../store/records/people";
import type { Store } from "../store/store";
import { forbidden, notFound, unauthorized } from "./refusal";

const COOKIE = "meeting_session";
const LIFETIME_MS = 30 * DAY;

const digest = (ticket: string) => createHash("sha256").update(ticket).digest("hex");

/** The cookie may only be set by a sign-in and the choice of an organisation: on any other answer it looks like a theft. */
export function startSession(
  c: Context,
  store: Store,
  who: { user_id: string; org_id: string | null },
): SignIn {
  const ticket = randomBytes(32).toString("base64url");
  const user = store.users.get(who.user_id);
  if (user && who.org_id) user.last_org_id = who.org_id;
  setCookie(c, COOKIE, ticket, {
    path: "/",
    httpOnly: true,
    secure: c.req.url.startsWith("https:"),
    sameSite: "Lax",
    maxAge: LIFETIME_MS / 1000,
  });
  return store.signIns.put({
    id: digest(ticket),
    ...who,
    expires_at: fromNow(LIFETIME_MS),
    rotates_to: null,
  });
}

export function endSession(c: Context, store: Store): void {
  const signIn = findSession(c, store);
  if (signIn) store.signIns.remove(signIn.id);
  deleteCookie(c, COOKIE, { path: "/", httpOnly: true, sameSite: "Lax" });
}

export function findSession(c: Context, store: Store): SignIn | null {
  const ticket = getCookie(c, COOKIE);
  const signIn = ticket ? store.signIns.get(digest(ticket)) : undefined;
  return signIn && !isPast(signIn.expires_at) ? signIn : null;
}

export const memberOf = (store: Store, { user_id, org_id }: { user_id: string; org_id: string | null }) =>
  store.members.find((member) => member.user_id === user_id && member.org_id === org_id);

/** Asked for by the sign-in itself, by the updater and by guests of a shared meeting. */
const WITHOUT_MEMBER = /^\/api\/v1\/(auth|desktop-updates|shared-meetings)\//;

export const requireMember =
  ({ store }: Service): MiddlewareHandler<Env> =>
  async (c, next) => {
    if (WITHOUT_MEMBER.test(c.req.path)) return next();
    const signIn = findSession(c, store);
    const user = signIn && store.users.get(signIn.user_id);
    if (!user) throw unauthorized();
    const member = memberOf(store, signIn);
    if (!member) throw notFound();
    if (member.state !== "active") throw forbidden();
    c.set("signIn", signIn);
    c.set("user", user);
    c.set("member", member);
    await next();
    const isStream = c.res.headers.get("content-type") === "text/event-stream";
    if (signIn.rotates_to && !isStream) {
      startSession(c, store, { user_id: signIn.rotates_to, org_id: signIn.org_id });
      signIn.rotates_to = null;
    }
  };
