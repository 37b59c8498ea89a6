import {
  type getAccountProfile,
  type getSession,
  PASSWORD_MIN_LENGTH,
  type setMinutesLanguage,
} from "@rurove/api-client/resources/auth";
import type { Context } from "hono";
import { z } from "zod";
import { seedAccounts } from "../../example/accounts";
import { LANGUAGES } from "../../rules/languages";
import { userByEmail } from "../../rules/people/find-member";
import {
  activeMemberships,
  firstOrganisation,
  isPasswordOf,
  refuseWhileLocked,
  userWithPassword,
} from "../../rules/people/password-sign-in";
import { guessableRule, hashPassword } from "../../rules/people/passwords";
import { readBody } from "../../server/read-body";
import { conflict, forbidden, invalid, Refusal, unauthorized } from "../../server/refusal";
import { endSession, findSession, memberOf, startSession } from "../../server/session";
import type { AnswerTo, Env, Resource, Service } from "../../service";
import type { SignIn, User } from "../../store/records/people";

export function createIdentity(service: Service): Resource {
  const { store } = service;

  const caller = (c: Context<Env>) => {
    const signIn = findSession(c, store);
    const user = signIn && store.users.get(signIn.user_id);
    if (!user) throw unauthorized();
    return { signIn, user };
  };

  const organisation = (org_id: string) => ({ org_id, name: store.organisations.get(org_id)?.name ?? "" });

  const me = (signIn: SignIn) => ({
    user_id: signIn.user_id,
    org_id: signIn.org_id,
    role: memberOf(store, signIn)?.role ?? null,
    organizations: activeMemberships(store, signIn.user_id).map(({ org_id, role }) => ({
      ...organisation(org_id),
      role,
    })),
    suspended_organizations: store.members
      .where((member) => member.user_id === signIn.user_id && member.state === "suspended")
      .map(({ org_id }) => organisation(org_id)),
  });

  const profile = (signIn: SignIn, user: User) => {
    const member = memberOf(store, signIn);
    const org = signIn.org_id ? store.organisations.get(signIn.org_id) : undefined;
    return {
      user_id: user.id,
      org_id: signIn.org_id,
      role: member?.role ?? null,
      membership_state: member?.state ?? "active",
      email: user.email,
      display_name: user.display_name,
      org_name: org?.name ?? null,
      org_timezone: org?.time_zone ?? "Asia/Tokyo",
      is_redado_admin: user.is_redado_admin,
      has_password: user.password !== null,
      sign_in_providers: user.sign_in_providers,
      minutes_language: member?.minutes_language ?? null,
      admin_welcome_due: member?.admin_welcome_due ?? false,
      app_tour_held: member?.app_tour_held ?? true,
    };
  };

  return {
    essential: true,
    seed: () => seedAccounts(service),

    routes(api) {
      api.get("/auth/me", (c) => c.json<AnswerTo<typeof getSession>>(me(caller(c).signIn)));

      api.get("/auth/profile", (c) => {
        const { signIn, user } = caller(c);
        return c.json<AnswerTo<typeof getAccountProfile>>(profile(signIn, user));
      });

      api.patch("/auth/profile", async (c) => {
        const { signIn, user } = caller(c);
        const member = memberOf(store, signIn);
        if (!member) throw forbidden();
        const change = await readBody(
          c,
          z.union([
            z.object({ minutes_language: z.enum(LANGUAGES).nullable() }),
            z.object({ admin_welcome_seen: z.literal(true) }),
          ]),
        );
        if ("minutes_language" in change) member.minutes_language = change.minutes_language;
        else member.admin_welcome_due = false;
        return c.json<AnswerTo<typeof setMinutesLanguage>>(profile(signIn, user));
      });

      api.post("/auth/login", async (c) => {
        const body = await readBody(c, z.object({ email: z.string().min(1), password: z.string().min(1) }));
        const user = userWithPassword(store, body);
        startSession(c, store, { user_id: user.id, org_id: firstOrganisation(store, user) });
        return c.json({});
      });

      api.post("/auth/select-org", async (c) => {
        const { signIn, user } = caller(c);
        const { org_id } = await readBody(c, z.object({ org_id: z.string() }));
        if (!activeMemberships(store, user.id).some((member) => member.org_id === org_id)) throw forbidden();
        store.signIns.remove(signIn.id);
        startSession(c, store, { user_id: user.id, org_id });
        return c.json({});
      });

      api.post("/auth/logout", (c) => {
        endSession(c, store);
        return c.json({});
      });

      api.post("/auth/password/change", async (c) => {
        const { signIn, user } = caller(c);
        const body = await readBody(c, z.object({ current_password: z.string(), new_password: z.string() }));
        refuseWhileLocked(user);
        if (user.password === null) throw conflict(undefined, { reason: "password_not_set" });
        if (body.new_password.length < PASSWORD_MIN_LENGTH) {
          throw invalid({ type: "too_small", loc: ["new_password"] });
        }
        if (!isPasswordOf(user, body.current_password)) {
          refuseWhileLocked(user);
          throw new Refusal(400, "bad_request", "Wrong password", { reason: "current_password_incorrect" });
        }
        const rule =
          body.new_password === body.current_password
            ? "same_as_current"
            : guessableRule(body.new_password, user);
        if (rule)
          throw new Refusal(422, "validation_error", "Easy to guess", { reason: "password_guessable", rule });

        user.password = hashPassword(body.new_password);
        for (const other of store.signIns.where(
          ({ user_id, id }) => user_id === user.id && id !== signIn.id,
        )) {
          store.signIns.remove(other.id);
        }
        return c.json({});
      });
    },

    levers(control) {
      control.post("/session", async (c) => {
        const body = await readBody(
          c,
          z.object({
            email: z.string(),
            do: z.enum(["expire", "rotate", "become"]),
            as: z.string().optional(),
          }),
        );
        const user = userByEmail(store, body.email);
        const other = body.do === "become" ? userByEmail(store, body.as ?? "") : user;
        for (const signIn of store.signIns.where(({ user_id }) => user_id === user.id)) {
          if (body.do === "expire") store.signIns.remove(signIn.id);
          else signIn.rotates_to = other.id;
        }
        return c.json({});
      });
    },
  };
}
