import { createHash } from "node:crypto";
import type {
  exchangeDesktopAuthFlow,
  startDesktopAuthFlow,
} from "@rurove/api-client/resources/desktop-auth";
import { CONNECTOR_PROVIDERS } from "@rurove/desktop-contract/connectors";
import { LOCALES, type Locale } from "@rurove/desktop-contract/paths";
import { CONNECTOR_HOSTS } from "@rurove/desktop-contract/settings";
import type { Context } from "hono";
import { html, raw } from "hono/html";
import { z } from "zod";
import { companyDataFor } from "../../outside/company-data/company-data-for";
import { connectAccount } from "../../outside/connect-account";
import { userByEmail } from "../../rules/people/find-member";
import { inEveryLocale } from "../../server/in-every-locale";
import { page } from "../../server/page";
import { readBody } from "../../server/read-body";
import { found, invalid, Refusal, unauthorized } from "../../server/refusal";
import { findSession, memberOf, startSession } from "../../server/session";
import type { AnswerTo, Env, Resource, Service } from "../../service";
import { fromNow, iso, isPast, MINUTE } from "../../store/clock";
import { newId } from "../../store/ids";
import type { BrowserFlow, User } from "../../store/records/people";

const LIFETIME_MS = 10 * MINUTE;
const POLL_SECONDS = 1;

const locales = z.enum(LOCALES);

const flowSchema = z.object({
  code_challenge: z.string().regex(/^[\w-]{43}$/),
  code_challenge_method: z.literal("S256"),
  locale: locales,
  return_path: z.string(),
  purpose: z.discriminatedUnion("kind", [
    z.object({ kind: z.literal("sign-in") }),
    z.object({
      kind: z.literal("connector"),
      provider: z.enum(CONNECTOR_PROVIDERS),
      address: z.string().min(1),
      label: z.string().nullable(),
    }),
  ]),
});

const TEXTS = {
  ja: {
    signIn: "アプリにログイン",
    connector: "アカウントを接続",
    allow: "許可する",
    refuse: "許可しない",
    site: "接続するサイトを選んでください。",
    done: "完了しました。アプリに戻ってください。",
    refused: "許可しませんでした。アプリに戻ってください。",
    failed: "接続できませんでした。アプリに戻ってください。",
    back: "アプリに戻る",
  },
  en: {
    signIn: "Sign in to the app",
    connector: "Connect an account",
    allow: "Allow",
    refuse: "Don't allow",
    site: "Choose the site to connect.",
    done: "Done. You can go back to the app.",
    refused: "Not allowed. Go back to the app.",
    failed: "The account could not be connected. Go back to the app.",
    back: "Back to the app",
  },
  vi: {
    signIn: "Đăng nhập vào ứng dụng",
    connector: "Kết nối tài khoản",
    allow: "Cho phép",
    refuse: "Không cho phép",
    site: "Hãy chọn trang web để kết nối.",
    done: "Đã xong. Bạn có thể quay lại ứng dụng.",
    refused: "Bạn đã không cho phép. Hãy quay lại ứng dụng.",
    failed: "Không kết nối được tài khoản. Hãy quay lại ứng dụng.",
    back: "Quay lại ứng dụng",
  },
};

const flowRefusal = (
  reason: "expired" | "cancelled" | "consumed" | "invalid" | "connector_failed",
): Refusal => new Refusal(409, `desktop_auth_${reason}`, "The flow can't be completed");

/** Sign-in and connecting of accounts in the system browser, of which the application hears by asking. */
export function createBrowserFlows(service: Service): Resource {
  const { store } = service;

  const activeMember = ({ id, last_org_id }: User) => {
    const active = store.members.where(({ user_id, state }) => user_id === id && state === "active");
    return active.find(({ org_id }) => org_id === last_org_id) ?? active[0];
  };

  /** Which site an account is meant for has to be asked where the application names none. */
  const sitesToAskFor = ({ purpose }: BrowserFlow): readonly string[] =>
    purpose.kind === "connector" && CONNECTOR_HOSTS[purpose.provider].includes(purpose.address)
      ? companyDataFor(store, purpose).sites[purpose.provider]
      : [];

  /** What the person in the browser decides. */
  const decide = (flow: BrowserFlow, approve: boolean, user?: User, site?: string): void => {
    if (flow.state !== "pending") return;
    if (!approve) {
      flow.state = "refused";
    } else if (flow.purpose.kind === "connector") {
      const { member_id, provider, address, label } = flow.purpose;
      const sites = sitesToAskFor(flow);
      const account = {
        provider,
        address: sites.find((known) => known === site) ?? sites[0] ?? address,
        label,
      };
      flow.state = connectAccount(store, found(store.members.get(member_id)), account)
        ? "approved"
        : "failed";
    } else {
      const who = found(user);
      found(activeMember(who));
      flow.approved_by = who.id;
      flow.state = "approved";
    }
  };

  const flowOf = (c: Context, code_verifier: string): BrowserFlow => {
    const flow = store.flows.get(c.req.param("id") ?? "");
    const challenge = createHash("sha256").update(code_verifier).digest("base64url");
    if (flow?.code_challenge !== challenge) throw flowRefusal("invalid");
    return flow;
  };

  const verifier = z.object({ code_verifier: z.string() });

  return {
    routes(api) {
      api.post("/auth/desktop/flows", async (c) => {
        const { code_challenge, locale, return_path, purpose } = await readBody(c, flowSchema);
        const signIn = findSession(c, store);
        const member = signIn && memberOf(store, signIn);
        if (purpose.kind === "connector" && !member) throw unauthorized();
        const flow = store.flows.put({
          id: newId(),
          code_challenge,
          locale,
          return_path,
          purpose: purpose.kind === "connector" ? { ...purpose, member_id: member?.id ?? "" } : purpose,
          state: "pending",
          approved_by: null,
          expires_at: fromNow(LIFETIME_MS),
        });
        return c.json<AnswerTo<typeof startDesktopAuthFlow>>(
          {
            flow_id: flow.id,
            verification_url: `${service.origin}/${locale}/desktop/connect?flow_id=${flow.id}`,
            expires_at: flow.expires_at,
            poll_interval_seconds: POLL_SECONDS,
          },
          201,
        );
      });

      api.post("/auth/desktop/flows/:id/exchange", async (c) => {
        const flow = flowOf(c, (await readBody(c, verifier)).code_verifier);
        if (flow.state === "connected") throw flowRefusal("consumed");
        if (flow.state === "refused") throw flowRefusal("cancelled");
        if (flow.state === "failed") throw flowRefusal("connector_failed");
        if (isPast(flow.expires_at)) throw flowRefusal("expired");
        if (flow.state === "pending")
          return c.json<AnswerTo<typeof exchangeDesktopAuthFlow>>(
            { status: "pending", retry_after_seconds: POLL_SECONDS },
            202,
          );

        flow.state = "connected";
        const user = flow.approved_by && store.users.get(flow.approved_by);
        if (user) startSession(c, store, { user_id: user.id, org_id: found(activeMember(user)).org_id });
        return c.json<AnswerTo<typeof exchangeDesktopAuthFlow>>({ status: "connected" });
      });

      api.delete("/auth/desktop/flows/:id", async (c) => {
        const flow = flowOf(c, (await readBody(c, verifier)).code_verifier);
        store.flows.remove(flow.id);
        return c.json({});
      });
    },

    levers(control) {
      control.post("/flow", async (c) => {
        const body = await readBody(
          c,
          z.object({
            flow_id: z.string().optional(),
            do: z.enum(["approve", "refuse", "expire"]),
            email: z.string().optional(),
          }),
        );
        const flow = found(body.flow_id ? store.flows.get(body.flow_id) : store.flows.all().at(-1));
        if (body.do === "expire") flow.expires_at = iso(Date.now() - 1);
        else decide(flow, body.do === "approve", body.email ? userByEmail(store, body.email) : undefined);
        return c.json({});
      });
    },

    pages(web) {
      const path = inEveryLocale("/desktop/connect");
      const flowOfPage = (c: Context): BrowserFlow => found(store.flows.get(c.req.query("flow_id") ?? ""));

      /** The application reads this page too, once the flow has connected, to learn whose session it has got. */
      const subject = (c: Context<Env>, locale: Locale) => {
        const signIn = findSession(c, store);
        if (!signIn) return c.redirect(`/${locale}/login`);
        const { user_id, org_id } = signIn;
        const identity = JSON.stringify({ user_id, org_id, role: memberOf(store, signIn)?.role });
        return c.html(
          page(
            locale,
            TEXTS[locale].signIn,
            html`<p>${TEXTS[locale].done}</p>
<script type="application/json" id="rurove-desktop-subject">${raw(identity)}</script>`,
          ),
        );
      };

      web.get(path, (c) => {
        const locale = locales.parse(c.req.param("locale"));
        const flow = flowOfPage(c);
        const texts = TEXTS[locale];
        if (flow.state === "connected") return subject(c, locale);
        if (flow.state !== "pending") {
          const outcome = flow.state === "approved" ? texts.done : texts[flow.state];
          return c.html(page(locale, outcome, html`<a href="rurove-app://signed-in">${texts.back}</a>`));
        }
        const { purpose } = flow;
        const sites = sitesToAskFor(flow);
        const choices =
          sites.length > 0
            ? [
                html`<p>${texts.site}</p>`,
                ...sites.map((site) => html`<button name="approve" value="${site}">${site}</button>`),
              ]
            : purpose.kind === "connector"
              ? html`<p>${purpose.provider}: ${purpose.address}</p><button name="approve">${texts.allow}</button>`
              : store.users
                  .where((user) => activeMember(user) !== undefined)
                  .map(
                    ({ email, display_name }) =>
                      html`<button name="approve" value="${email}">${display_name} · ${email}</button>`,
                  );
        return c.html(
          page(
            locale,
            purpose.kind === "connector" ? texts.connector : texts.signIn,
            html`<form method="post">${choices}<button name="refuse">${texts.refuse}</button></form>`,
          ),
        );
      });

      web.post(path, async (c) => {
        const flow = flowOfPage(c);
        const { approve, refuse } = await c.req.parseBody();
        if (approve === undefined && refuse === undefined) throw invalid({ type: "missing" });
        const choice = String(approve ?? "");
        if (flow.purpose.kind === "connector") decide(flow, approve !== undefined, undefined, choice);
        else decide(flow, approve !== undefined, choice ? userByEmail(store, choice) : undefined);
        return c.redirect(c.req.url, 303);
      });
    },
  };
}
