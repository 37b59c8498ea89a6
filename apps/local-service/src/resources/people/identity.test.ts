import { createHash, randomBytes } from "node:crypto";
import { beforeEach, describe, expect, test } from "vitest";
import { EXAMPLE_PASSWORD, KOMOREBI, LARKFIELD } from "../../example/accounts";
import { useLocalService } from "../../testing";

const service = useLocalService();
beforeEach(() => service.control("reset"));

const reasonOf = ({ body }: { body: { error: { details: { reason?: string; rule?: string } } } }) =>
  body.error.details;

describe("signing in", () => {
  test.each([
    ["misaki.sato", { org_id: KOMOREBI, role: "member" }, "active", 200],
    ["naoto.takahashi", { org_id: null, role: null }, "active", 404],
    ["operator", { org_id: null, organizations: [] }, "active", 404],
    ["makoto.ito", { org_id: KOMOREBI, organizations: [{ org_id: LARKFIELD }] }, "suspended", 403],
    ["sakura.watanabe", { org_id: KOMOREBI, organizations: [] }, "removed", 403],
  ])("%s", async (name, me, membership_state, meetings) => {
    const call = await service.signIn(name);
    const session = await call("GET", "auth/me");
    const profile = await call("GET", "auth/profile");
    expect(session.body).toMatchObject(me);
    expect(profile.body).toMatchObject({ org_id: me.org_id, role: session.body.role, membership_state });
    expect((await call("GET", "sessions")).status).toBe(meetings);
  });

  test("the cookie is set where a session begins or changes, and nowhere else", async () => {
    const naoto = await service.signIn("naoto.takahashi");
    const chosen = await naoto("POST", "auth/select-org", { org_id: LARKFIELD });
    expect(chosen.headers.get("set-cookie")).toMatch(
      /^meeting_session=[\w-]+; Max-Age=\d+; Path=\/; HttpOnly; SameSite=Lax$/,
    );
    const misaki = await service.signIn("misaki.sato");
    for (const path of ["auth/me", "auth/profile", "sessions", "nowhere"]) {
      expect((await misaki("GET", path)).headers.get("set-cookie")).toBeNull();
    }
    await misaki("POST", "auth/logout");
    expect((await misaki("GET", "auth/me")).status).toBe(401);
  });

  test("ten wrong passwords lock the account, whatever comes next", async () => {
    const login = (password: string) =>
      service.anonymous("POST", "auth/login", { email: "misaki.sato@komorebi.example", password });
    for (let attempt = 1; attempt < 10; attempt += 1) expect((await login("wrong")).status).toBe(401);
    const locked = await login("wrong");
    expect([locked.status, reasonOf(locked).reason]).toEqual([429, "login_locked"]);
    expect((await login(EXAMPLE_PASSWORD)).status).toBe(429);
  });
});

describe("a new password", () => {
  test.each([
    ["abcabcabc", 422, { reason: "password_guessable", rule: "repeated" }],
    ["87654321", 422, { reason: "password_guessable", rule: "sequence" }],
    ["Misaki-Sato-1985", 422, { reason: "password_guessable", rule: "account" }],
    [EXAMPLE_PASSWORD, 422, { reason: "password_guessable", rule: "same_as_current" }],
    ["kurz", 422, [{ type: "too_small", loc: ["new_password"] }]],
  ])("%s is refused", async (new_password, status, details) => {
    const misaki = await service.signIn("misaki.sato");
    const body = { current_password: EXAMPLE_PASSWORD, new_password };
    const refused = await misaki("POST", "auth/password/change", body);
    expect([refused.status, refused.body.error.details]).toEqual([status, details]);
  });

  test("ends the member's other sessions", async () => {
    const here = await service.signIn("misaki.sato");
    const elsewhere = await service.signIn("misaki.sato");
    const body = { current_password: EXAMPLE_PASSWORD, new_password: "ame-no-hi-no-kasa" };
    expect((await here("POST", "auth/password/change", body)).status).toBe(200);
    expect((await here("GET", "auth/me")).status).toBe(200);
    expect((await elsewhere("GET", "auth/me")).status).toBe(401);
  });
});

describe("the system browser", () => {
  const begin = async (call = service.anonymous, purpose: object = { kind: "sign-in" }) => {
    const code_verifier = randomBytes(32).toString("base64url");
    const { status, body } = await call("POST", "auth/desktop/flows", {
      code_challenge: createHash("sha256").update(code_verifier).digest("base64url"),
      code_challenge_method: "S256",
      locale: "ja",
      return_path: "/ja/meetings",
      purpose,
    });
    const exchange = () => call("POST", `auth/desktop/flows/${body.flow_id}/exchange`, { code_verifier });
    return { status, body, exchange };
  };

  test("signs a person in once; the connect page then names whose session it is", async () => {
    const { status, body, exchange } = await begin();
    expect([status, Object.keys(body).sort()]).toEqual([
      201,
      ["expires_at", "flow_id", "poll_interval_seconds", "verification_url"],
    ]);
    const pending = await exchange();
    expect([pending.status, pending.body]).toEqual([202, { status: "pending", retry_after_seconds: 1 }]);
    await service.control("flow", { do: "approve", email: "lan.nguyen@komorebi.example" });
    const connected = await exchange();
    expect([connected.status, connected.body]).toEqual([200, { status: "connected" }]);

    const cookie = connected.headers.get("set-cookie")?.split(";")[0] ?? "";
    const page = new URL(body.verification_url);
    const { body: html } = await service.anonymous("GET", page.pathname + page.search, undefined, { cookie });
    const [, subject] =
      /<script type="application\/json" id="rurove-desktop-subject">(.*?)<\/script>/.exec(html) ?? [];
    const me = (await service.anonymous("GET", "auth/me", undefined, { cookie })).body;
    expect(JSON.parse(subject ?? "")).toEqual({ user_id: me.user_id, org_id: me.org_id, role: me.role });
    expect((await exchange()).body.error.code).toBe("desktop_auth_consumed");
  });

  test("connects an account without touching the session, and refuses a second one beside it", async () => {
    const misaki = await service.signIn("misaki.sato");
    const connect = async (address: string) => {
      const flow = await begin(misaki, { kind: "connector", provider: "dropbox", address, label: null });
      await service.control("flow", { do: "approve" });
      return flow.exchange();
    };
    const connected = await connect("www.dropbox.com");
    expect([connected.body, connected.headers.get("set-cookie")]).toEqual([{ status: "connected" }, null]);
    const { bindings } = (await misaki("GET", "orgs/connectors")).body;
    expect(bindings.some(({ provider }: { provider: string }) => provider === "dropbox")).toBe(true);
    expect((await connect("other.example")).body.error.code).toBe("desktop_auth_connector_failed");
  });

  test("asks which site of a Jira account is meant, and connects that one", async () => {
    const yumi = await service.signIn("yumi.tanaka");
    const jira = { kind: "connector", provider: "jira", address: "atlassian.net", label: null };
    const { body, exchange } = await begin(yumi, jira);
    const page = new URL(body.verification_url);
    const { body: html } = await service.anonymous("GET", page.pathname + page.search);
    const site = [...html.matchAll(/value="([^"]+)"/g)].at(-1)?.[1];
    await fetch(page, { method: "POST", body: new URLSearchParams({ approve: site ?? "" }) });
    expect((await exchange()).body.status).toBe("connected");
    const { bindings } = (await yumi("GET", "orgs/connectors")).body;
    expect(bindings).toMatchObject([{ provider: "jira", account_address: "komorebi-support.atlassian.net" }]);
  });

  test.each([
    ["refuse", "desktop_auth_cancelled"],
    ["expire", "desktop_auth_expired"],
  ])("%s", async (decision, code) => {
    const { exchange } = await begin();
    await service.control("flow", { do: decision });
    expect((await exchange()).body.error.code).toBe(code);
  });
});
