import { createHash, randomBytes } from "node:crypto";
import { getConnInfo } from "@hono/node-server/conninfo";
import type { Context } from "hono";
import { getCookie, setCookie } from "hono/cookie";
import { isPassword } from "../../rules/people/passwords";
import { isInFolder, managesShares } from "../../rules/rights";
import { createGuessLocks } from "../../rules/sharing/guess-locks";
import { linkStatus } from "../../rules/sharing/share-state";
import { forbidden, found, notFound, Refusal } from "../../server/refusal";
import { findSession, memberOf } from "../../server/session";
import type { Env } from "../../service";
import { SECOND } from "../../store/clock";
import type { Meeting, TranscriptContent } from "../../store/records/meetings";
import type { Minutes } from "../../store/records/minutes";
import type { Share } from "../../store/records/shares";
import type { Store } from "../../store/store";

export interface Visit {
  share: Share;
  meeting: Meeting;
  minutes: Minutes | null;
  transcript: TranscriptContent;
  /** Another one as soon as the visitor has to read again what he has read. */
  grant: string;
}

const cookieOf = ({ id }: Share) => `share_${id}`;

/** A guest has opened this lock and no later one: a new link and a new passcode each are one. */
const lockOf = ({ id, token, passcode }: Share) => JSON.stringify([id, token, passcode]);

/** Corrected and later sentences are read on with; what was taken away or renamed can't be. */
const grantOf = (share: Share, { segments, speakers, speaker_overrides }: TranscriptContent): string => {
  const { approved_minute_id, transcript, audio } = share.settings;
  const cut = segments.filter((segment) => segment.cut).map(({ id }) => id);
  // Whoever listens to a running meeting isn't told names.
  const names = share.kind === "meeting" && [speakers, speaker_overrides];
  return createHash("sha256")
    .update(JSON.stringify([share.id, share.token, approved_minute_id, transcript, audio, cut, names]))
    .digest("base64url")
    .slice(0, 22);
};

/** Who opens a share link, and whether he may still look. Nothing is remembered that every request could ask anew. */
export function createShareVisits(store: Store) {
  /** The locks that guests have opened, by their cookie. */
  const guests = new Map<string, string>();
  const guesses = createGuessLocks();

  /** The share behind the link; its token comes in a header. */
  const linked = (c: Context<Env>, token = c.req.header("x-meeting-share")): Share => {
    const share = found(store.shares.get(c.req.param("share") ?? ""));
    const status = token === share.token ? linkStatus(store, share) : "inactive";
    // Only who had the link learns that there was a meeting.
    if (status === "ended") throw new Refusal(410, "share.ended", "The meeting has ended");
    if (status !== "active") throw notFound();
    return share;
  };

  /** What is still missing before the caller may look. */
  const missing = (c: Context<Env>, share: Share): "login" | "passcode" | null => {
    const { audience, recipient_user_ids } = share.settings;
    if (audience === "public") return null;
    const meeting = found(store.meetings.get(share.session_id));
    const signIn = findSession(c, store);
    // Whichever organisation he has chosen to work in.
    const member = signIn && memberOf(store, { user_id: signIn.user_id, org_id: meeting.org_id });
    const isActive = member?.state === "active";
    if (isActive && managesShares(store, member, meeting)) return null;
    if (audience === "guest")
      return guests.get(getCookie(c, cookieOf(share)) ?? "") === lockOf(share) ? null : "passcode";

    if (!signIn) return "login";
    const isMeant =
      member &&
      isActive &&
      (audience !== "folder" || isInFolder(found(store.folders.get(meeting.project_id)), member)) &&
      (audience !== "named" || recipient_user_ids.includes(member.user_id));
    if (!isMeant) throw forbidden();
    return null;
  };

  const visit = (c: Context<Env>, token?: string): Visit => {
    const share = linked(c, token);
    if (missing(c, share)) throw forbidden();
    const meeting = found(store.meetings.get(share.session_id));
    const minutes = store.minutes.get(share.settings.approved_minute_id ?? "") ?? null;
    const transcript = minutes?.transcript ?? meeting.transcript;
    return { share, meeting, minutes, transcript, grant: grantOf(share, transcript) };
  };

  return {
    linked,
    missing,
    visit,

    /** Whether the caller may still have what he is given, for answers that take long. */
    stillMay(c: Context<Env>, have: (now: Visit) => boolean, token?: string): boolean {
      try {
        return have(visit(c, token));
      } catch (error) {
        if (error instanceof Refusal) return false;
        throw error;
      }
    },

    enter(c: Context<Env>, share: Share, passcode: string): void {
      const { address = "" } = getConnInfo(c).remote;
      const waitMs = guesses.waitMs(address, lockOf(share));
      if (waitMs > 0) {
        const retry_after = Math.ceil(waitMs / SECOND);
        throw new Refusal(429, "share.rate_limited", "Too many wrong passcodes", { retry_after });
      }
      if (!share.passcode || !isPassword(passcode, share.passcode)) {
        guesses.addWrong(address, lockOf(share));
        throw forbidden();
      }
      const ticket = randomBytes(24).toString("base64url");
      guests.set(ticket, lockOf(share));
      setCookie(c, cookieOf(share), ticket, {
        path: "/api/v1/shared-meetings",
        httpOnly: true,
        secure: c.req.url.startsWith("https:"),
        sameSite: "Lax",
      });
    },

    forget(): void {
      guests.clear();
      guesses.forget();
    },
  };
}
export type ShareVisits = ReturnType<typeof createShareVisits>;
