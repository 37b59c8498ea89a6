import { randomBytes } from "node:crypto";
import {
  type applyShareSettings,
  type getShareSettings,
  type listShareRecipientOptions,
  PASSCODE_DIGITS,
  SHARE_MAX_DAYS,
  SHARE_OPTIONS,
} from "@rurove/api-client/resources/shares";
import type { Context } from "hono";
import { z } from "zod";
import { seedShares } from "../../example/shares";
import { minutesOf } from "../../rules/meeting-state";
import { colleagues, person } from "../../rules/people/colleagues";
import { memberByEmail } from "../../rules/people/find-member";
import { hashPassword } from "../../rules/people/passwords";
import { managesShares, visibleMeeting } from "../../rules/rights";
import { shareOf, shareState, stopShare } from "../../rules/sharing/share-state";
import { isAllowed, policyFingerprint, sharingRules } from "../../rules/sharing/sharing-rules";
import { cursorPage, pageOf } from "../../server/paging";
import { readBody, readQuery } from "../../server/read-body";
import { conflict, forbidden, found, unprocessable } from "../../server/refusal";
import { memberOf } from "../../server/session";
import type { AnswerTo, Env, Resource, Service } from "../../service";
import { DAY, fromNow, iso } from "../../store/clock";
import type { Meeting } from "../../store/records/meetings";
import type { Share } from "../../store/records/shares";

const kinds = z.enum(["meeting", "live"]);
const PASSCODE = new RegExp(`^\\d{${PASSCODE_DIGITS}}$`);
const shareOptions = z.enum(SHARE_OPTIONS);

const change = z.object({
  expected_version: z.number().int(),
  policy_fingerprint: z.string(),
  request_id: z.string(),
  settings: z.object({
    audience: z.enum(["tenant", "folder", "named", "guest", "public"]),
    recipient_user_ids: z.array(z.string()),
    approved_minute_id: z.string().nullable(),
    transcript: z.boolean(),
    audio: z.boolean(),
    expiry_days: z.number().int().min(1).max(SHARE_MAX_DAYS),
  }),
  passcode: z.string().optional(),
});
type Change = z.infer<typeof change>;

/** Links by which others read a meeting or listen to one that runs. */
export function createShares(service: Service): Resource {
  const { store } = service;

  const subject = (c: Context<Env>) => {
    const meeting = visibleMeeting(store, c.var.member, c.req.param("id") ?? "");
    return { meeting, share: shareOf(store, meeting, found(kinds.safeParse(c.req.param("kind")).data)) };
  };
  const requireManager = (c: Context<Env>, meeting: Meeting): void => {
    if (!managesShares(store, c.var.member, meeting)) throw forbidden("share.not_allowed");
  };
  const managed = (c: Context<Env>) => {
    const own = subject(c);
    requireManager(c, own.meeting);
    return own;
  };

  const isColleague = ({ org_id }: Meeting, user_id: string): boolean =>
    memberOf(store, { org_id, user_id })?.state === "active";

  const check = (meeting: Meeting, share: Share, { settings, passcode }: Change, starts: boolean): void => {
    const { audience, approved_minute_id, recipient_user_ids, transcript, audio } = settings;
    const isApproved = minutesOf(store, meeting).some(
      ({ id, status }) => id === approved_minute_id && status === "approved",
    );
    const needsPasscode = audience === "guest" && (starts || !share.passcode);
    // Somebody who has left since must not keep the others from being changed.
    const added = recipient_user_ids.filter((id) => !share.settings.recipient_user_ids.includes(id));
    const isFine =
      (approved_minute_id === null || isApproved) &&
      (approved_minute_id !== null || transcript || audio) &&
      (audience !== "named" || recipient_user_ids.length > 0) &&
      added.every((id) => isColleague(meeting, id)) &&
      (passcode === undefined ? !needsPasscode : PASSCODE.test(passcode)) &&
      (share.kind === "meeting" || meeting.status === "recording");
    if (!isFine) throw unprocessable("share.invalid");
  };

  const write = (meeting: Meeting, share: Share, wish: Change, starts: boolean): void => {
    if (wish.expected_version !== share.version) throw conflict("share.version_conflict");
    const rules = sharingRules(store, meeting);
    if (wish.policy_fingerprint !== policyFingerprint(rules)) throw conflict("share.policy_changed");
    if (!isAllowed(rules, share.kind, wish.settings)) throw forbidden("share.not_allowed");
    check(meeting, share, wish, starts);
    const { settings, passcode } = wish;
    if (starts) share.token = randomBytes(24).toString("base64url");
    if (starts || settings.expiry_days !== share.settings.expiry_days) {
      share.expires_at = fromNow(settings.expiry_days * DAY);
    }
    if (passcode) share.passcode = hashPassword(passcode);
    share.settings = settings;
    share.version += 1;
  };

  return {
    seed: () => seedShares(service),

    routes(api) {
      const base = "/sessions/:id/shares/:kind";

      const answer = (c: Context<Env>, { meeting, share }: ReturnType<typeof subject>, request_id: string) =>
        c.json<AnswerTo<typeof applyShareSettings>>({
          request_id,
          state: shareState(store, c.var.member, meeting, share),
        });

      api.get(base, (c) => {
        const { meeting, share } = subject(c);
        return c.json<AnswerTo<typeof getShareSettings>>(shareState(store, c.var.member, meeting, share));
      });

      api.post(`${base}/application`, async (c) => {
        const own = managed(c);
        const wish = await readBody(c, change.extend({ mode: z.literal("start") }));
        write(own.meeting, own.share, wish, true);
        return answer(c, own, wish.request_id);
      });

      api.put(base, async (c) => {
        const own = managed(c);
        const wish = await readBody(c, change);
        write(own.meeting, own.share, wish, false);
        return answer(c, own, wish.request_id);
      });

      api.delete(`${base}/activation`, async (c) => {
        const own = managed(c);
        const { request_id } = await readBody(c, z.object({ request_id: z.string() }));
        stopShare(own.share);
        return answer(c, own, request_id);
      });

      api.get("/sessions/:id/share-recipient-options", (c) => {
        requireManager(c, visibleMeeting(store, c.var.member, c.req.param("id")));
        const { q, ...page } = readQuery(c, z.object({ q: z.string().default(""), ...cursorPage(50) }));
        const { rows, next_cursor } = pageOf(colleagues(store, c.var.member, q), page);
        return c.json<AnswerTo<typeof listShareRecipientOptions>>({ users: rows.map(person), next_cursor });
      });
    },

    levers(control) {
      control.post("/share", async (c) => {
        const body = await readBody(
          c,
          z.object({ id: z.string(), kind: kinds, do: z.enum(["bump", "policy", "expire"]) }),
        );
        const meeting = found(store.meetings.get(body.id));
        const share = shareOf(store, meeting, body.kind);
        if (body.do === "bump") share.version += 1;
        if (body.do === "policy") sharingRules(store, meeting).version += 1;
        if (body.do === "expire") share.expires_at = iso(Date.now() - 1);
        return c.json({});
      });

      control.post("/sharing-rules", async (c) => {
        const { email, allowed } = await readBody(
          c,
          z.object({ email: z.string(), allowed: z.partialRecord(shareOptions, z.boolean()) }),
        );
        const organisation = found(store.organisations.get(memberByEmail(store, email).org_id));
        const rules = organisation.sharing;
        rules.version += 1;
        Object.assign(rules.allowed, allowed);
        // What has been forbidden is over for those who have the link already.
        for (const share of store.shares.where(({ token }) => token !== null)) {
          const isOurs = store.meetings.get(share.session_id)?.org_id === organisation.id;
          if (isOurs && !isAllowed(rules, share.kind, share.settings)) stopShare(share);
        }
        return c.json({});
      });
    },
  };
}
