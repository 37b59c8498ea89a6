import type { ApiFetch } from "@rurove/api-client/create-client";
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { newJar, SERVICE, ticket } from "../../../testing/tickets";
import { createFencedWrites } from "../partition/fenced-writes";
import type { TicketJar } from "../partition/ticket-jar";
import { createDesktopAuth } from "./desktop-auth";

const FLOW = "1a000000-0000-4000-8000-000000000001";
const SUBJECT = {
  user_id: "0b000000-0000-4000-8000-000000000001",
  org_id: "0a000000-0000-4000-8000-000000000001",
  role: "member",
};
const CONNECT_URL = `${SERVICE}/ja/desktop/connect?flow_id=${FLOW}`;

type Answer = () => Response | Promise<Response>;
const json = (status: number, body: unknown) => Response.json(body, { status });
const html = (body: string) =>
  new Response(body, { headers: { "content-type": "text/html; charset=utf-8" } });
const redirect = (location: string) => new Response(null, { status: 307, headers: { location } });

/** What the service answers, by the end of the address. */
const answersOf = (connected: () => Promise<void>): Record<string, Answer> => ({
  "desktop/flows": () =>
    json(201, {
      flow_id: FLOW,
      verification_url: CONNECT_URL,
      expires_at: new Date(Date.now() + 300_000).toISOString(),
      poll_interval_seconds: 5,
    }),
  exchange: async () => {
    await connected();
    return json(200, { status: "connected" });
  },
  "auth/me": () => json(200, SUBJECT),
  "auth/profile": () => json(200, SUBJECT),
  [`connect?flow_id=${FLOW}`]: () =>
    html(`<script type="application/json" id="rurove-desktop-subject">${JSON.stringify(SUBJECT)}</script>`),
  "/ja": () => redirect("/ja/meetings"),
  [`flows/${FLOW}`]: () => json(200, {}),
});

let answers: ReturnType<typeof answersOf>;
let requests: { readonly at: number; readonly from: "staging" | "pages"; readonly name: string }[];
let jar: TicketJar;
let writes: number;
let auth: ReturnType<typeof createDesktopAuth>;
const openBrowser = vi.fn(async (_url: string) => {});

const reachedFrom =
  (from: "staging" | "pages"): ApiFetch =>
  async (url) => {
    const name = Object.keys(answers).find((end) => url.endsWith(end)) ?? "";
    requests.push({ at: Date.now(), from, name });
    return (answers[name] ?? (() => json(404, {})))();
  };
const countOf = (name: string) => requests.filter((request) => request.name === name).length;
const cancels = () => countOf(`flows/${FLOW}`);

beforeEach(async () => {
  vi.useFakeTimers({ toFake: ["setTimeout", "clearTimeout", "Date"] });
  requests = [];
  writes = 0;
  openBrowser.mockClear();
  jar = newJar().jar;
  await jar.set(ticket("old"));
  const staged = newJar().jar;
  answers = answersOf(() => staged.set(ticket("new")));
  const persistent = {
    jar,
    fetch: reachedFrom("pages"),
    responseWrites: () => writes,
    holdResponses: () => ({ ready: Promise.resolve(), changed: () => false, release: async () => {} }),
  };
  const channel = { jar: staged, fetch: reachedFrom("staging") };
  auth = createDesktopAuth({
    apiOrigin: SERVICE,
    appOrigin: SERVICE,
    persistent,
    writes: createFencedWrites(persistent.holdResponses),
    openStaging: () => ({ channel, job: (work) => work(channel), revoke() {}, cleanup: async () => {} }),
    openBrowser,
  });
});
afterEach(() => vi.useRealTimers());

const signIn = async (returnPath = "/ja/meetings") => {
  let code: string | null = null;
  void auth
    .beginSignIn("microsoft", returnPath, () => true)
    .then((result) => {
      code = result.ok ? "connected" : result.error.code;
    });
  for (let seconds = 0; code === null && seconds < 700; seconds += 1) await vi.advanceTimersByTimeAsync(1000);
  return code;
};

test("proves a new ticket before and after it takes the old one's place", async () => {
  expect(await signIn()).toBe("connected");
  expect((await jar.get())?.value).toBe("new");
  expect(openBrowser).toHaveBeenCalledExactlyOnceWith(`${CONNECT_URL}#provider=microsoft`);
  const proofs = requests.filter(({ name }) => name === "/ja").map(({ from }) => from);
  expect(proofs).toEqual(["staging", "pages"]);
  expect(cancels()).toBe(0);
});

test("a browser that doesn't open isn't the service's fault", async () => {
  openBrowser.mockRejectedValueOnce(new Error("no browser"));
  expect(await signIn()).toBe("browser_unavailable");
  expect(cancels()).toBe(1);
});

test.each([
  [
    "another member's profile",
    "auth/profile",
    () => json(200, { ...SUBJECT, role: "admin" }),
    "subject_changed",
  ],
  [
    "a suspended member",
    "auth/profile",
    () => json(200, { ...SUBJECT, membership_state: "suspended" }),
    "permission_denied",
  ],
  ["a page without the note", `connect?flow_id=${FLOW}`, () => html("<p>x</p>"), "capability_unavailable"],
  [
    "a page in another encoding",
    `connect?flow_id=${FLOW}`,
    () => new Response("", { headers: { "content-type": "text/html; charset=latin1" } }),
    "internal_error",
  ],
  [
    "a page that asks for a sign-in",
    `connect?flow_id=${FLOW}`,
    () => redirect("/en/login?next=a"),
    "auth_required",
  ],
  ["the home of another role", "/ja", () => redirect("/ja/org-admin"), "subject_changed"],
  ["a home with more than its address", "/ja", () => redirect("/ja/meetings?welcome=1"), "subject_changed"],
  ["a home elsewhere", "/ja", () => redirect("https://elsewhere.example/ja/meetings"), "internal_error"],
] as const)("%s keeps the old ticket", async (_, name, answer, code) => {
  answers[name] = answer;
  expect(await signIn()).toBe(code);
  expect((await jar.get())?.value).toBe("old");
});

test("a doubt after the write puts the old ticket back", async () => {
  const home = answers["/ja"] as Answer;
  answers["/ja"] = () => (countOf("/ja") === 1 ? home() : redirect("/ja/login"));
  expect(await signIn()).toBe("auth_required");
  expect((await jar.get())?.value).toBe("old");
});

test("a response that writes the ticket meanwhile ends the sign-in", async () => {
  const home = answers["/ja"] as Answer;
  answers["/ja"] = () => {
    writes += 1;
    return home();
  };
  expect(await signIn()).toBe("subject_changed");
  expect((await jar.get())?.value).toBe("old");
});

const started = (change: object) => () =>
  json(201, {
    flow_id: FLOW,
    verification_url: CONNECT_URL,
    expires_at: "2030-01-01T00:00:00Z",
    poll_interval_seconds: 1,
    ...change,
  });

test.each([
  ["another status", () => json(200, {}), "internal_error", 0],
  ["one more member", started({ more: 1 }), "internal_error", 0],
  ["a malformed id", started({ flow_id: FLOW.toUpperCase() }), "internal_error", 0],
  ["an expiry in local time", started({ expires_at: "2030-01-01T00:00:00" }), "internal_error", 1],
  ["another page to open", started({ verification_url: "https://elsewhere.example/" }), "unsafe_target", 1],
] as const)("a flow that begins with %s opens nothing", async (_, answer, code, cancelled) => {
  answers["desktop/flows"] = answer;
  expect(await signIn()).toBe(code);
  expect(openBrowser).not.toHaveBeenCalled();
  expect(cancels()).toBe(cancelled);
});

test("asks as often as the service wants, and bears two lost answers in a row", async () => {
  const lost = () => Promise.reject(new Error("fetch failed"));
  const pending = (seconds: number) => () => json(202, { status: "pending", retry_after_seconds: seconds });
  const connect = answers.exchange as Answer;
  const script: Answer[] = [
    pending(2),
    pending(9),
    () => json(429, { error: { code: "too_many_requests", details: { retry_after_seconds: 3 } } }),
    lost,
    lost,
    pending(1),
    lost,
    lost,
    connect,
  ];
  answers.exchange = () => (script.shift() ?? connect)();
  expect(await signIn()).toBe("connected");
  const times = requests.filter(({ name }) => name === "exchange").map(({ at }) => at);
  const waits = times.slice(1).map((at, index) => Math.round((at - (times[index] ?? 0)) / 1000));
  expect(waits).toEqual([5, 9, 3, 3, 3, 5, 5, 5]);
});

test.each([
  ["three lost answers", () => Promise.reject(new Error("fetch failed")), "transport_unavailable"],
  [
    "a refusal by the member",
    () => json(409, { error: { code: "desktop_auth_cancelled" } }),
    "operation_cancelled",
  ],
  [
    "silence for ten minutes",
    () => json(202, { status: "pending", retry_after_seconds: 60 }),
    "operation_timeout",
  ],
] as const)("%s ends the sign-in and the flow", async (_, answer, code) => {
  answers["desktop/flows"] = started({});
  answers.exchange = answer;
  expect(await signIn()).toBe(code);
  expect(cancels()).toBe(1);
});

test("only returns to the meetings", async () => {
  expect(await signIn("/ja/meetings?x=1")).toBe("invalid_argument");
  expect(requests).toEqual([]);
});

const connector = { provider: "slack", address: "a", label: null, returnPath: "/en/folders" } as const;

test("connects an account under the ticket that is there", async () => {
  await jar.remove();
  expect(await auth.beginConnector(connector, () => true)).toMatchObject({
    error: { code: "auth_required" },
  });
  expect(requests).toEqual([]);

  await jar.set(ticket("old"));
  answers["desktop/flows"] = started({ verification_url: CONNECT_URL.replace("/ja/", "/en/") });
  const result = auth.beginConnector(connector, () => true);
  await vi.advanceTimersByTimeAsync(1000);
  expect(await result).toEqual({ ok: true, value: { provider: "slack", state: "connected" } });
  expect(openBrowser).toHaveBeenCalledWith(CONNECT_URL.replace("/ja/", "/en/"));
  expect((await jar.get())?.value).toBe("old");
});
