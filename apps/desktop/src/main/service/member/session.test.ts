import type { ApiFetch } from "@rurove/api-client/create-client";
import type { LocalSessionState } from "@rurove/desktop-contract/local-api";
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { newJar, SERVICE, ticket } from "../../../testing/tickets";
import { createFencedWrites } from "../partition/fenced-writes";
import type { Ticket, TicketJar } from "../partition/ticket-jar";
import { createLocalSession } from "./session";

const ORG = "0a000000-0000-4000-8000-000000000001";
const userId = (name: string) =>
  `0b000000-0000-4000-8000-${Buffer.from(name).toString("hex").slice(0, 12).padStart(12, "0")}`;

/** A service that knows its members by their tickets: the ticket's value is the member's name. */
const createService = () => {
  const answers = { down: false, profile: {}, session: {} };
  const requests: string[] = [];
  const json = (status: number, body: unknown) => Response.json(body, { status });
  const reachedFrom =
    (jar: { get(): Promise<Ticket | null>; set(ticket: Ticket): Promise<void> }): ApiFetch =>
    async (url, init) => {
      const path = url.slice(`${SERVICE}/api/v1/auth/`.length);
      requests.push(path);
      if (answers.down) throw new Error("fetch failed");
      if (path === "login") {
        await jar.set(ticket(JSON.parse(String(init.body)).email));
        return json(200, {});
      }
      const name = (await jar.get())?.value;
      if (name === undefined) return json(401, {});
      const known = { user_id: userId(name), org_id: ORG, role: "member" };
      return path === "me"
        ? json(200, { ...known, organizations: [], ...answers.session })
        : json(200, { ...known, email: name, display_name: name, ...answers.profile });
    };
  return { answers, requests, reachedFrom };
};

const owner = { current: () => true };
let service: ReturnType<typeof createService>;
let fenceHeld: boolean;
let recording: boolean;
let writes: number;
let jar: TicketJar;
let cookies: ReturnType<typeof newJar>["cookies"];
let session: ReturnType<typeof createLocalSession>;

const startSession = async () => {
  const holdResponses = () => {
    if (fenceHeld) throw new Error("held");
    return { ready: Promise.resolve(), changed: () => false, release: async () => {} };
  };
  session = createLocalSession({
    apiBase: SERVICE,
    persistent: { jar, fetch: service.reachedFrom(jar), responseWrites: () => writes, holdResponses },
    writes: createFencedWrites(holdResponses),
    openStaging() {
      const staged = newJar().jar;
      const channel = { jar: staged, fetch: service.reachedFrom(staged) };
      return { channel, job: () => null, revoke() {}, cleanup: async () => {} };
    },
    cancelBrowserSignIn: async () => {},
    isRecording: () => recording,
  });
  await vi.advanceTimersByTimeAsync(0);
};

/** A response of the service that sets another ticket behind the session's back. */
const respondWith = async (next: Ticket) => {
  writes += 1;
  await jar.set(next);
};

beforeEach(() => {
  vi.useFakeTimers({ toFake: ["setTimeout", "clearTimeout", "Date"] });
  service = createService();
  fenceHeld = false;
  recording = false;
  writes = 0;
  ({ jar, cookies } = newJar());
});
afterEach(() => {
  session.dispose();
  vi.useRealTimers();
});

test("an outage is retried three times before it is told, and forgotten as soon as the service answers", async () => {
  await jar.set(ticket("misaki"));
  service.answers.down = true;
  await startSession();
  for (const [seconds, tries] of [
    [1, 2],
    [2, 3],
    [3.9, 3],
  ] as const) {
    await vi.advanceTimersByTimeAsync(seconds * 1000);
    expect(service.requests).toHaveLength(tries);
  }
  expect(session.current()).toMatchObject({ status: "unknown", problem: null });
  await vi.advanceTimersByTimeAsync(100);
  expect(session.current()).toMatchObject({ status: "unknown", problem: "unreachable" });

  service.answers.down = false;
  expect(await session.refresh()).toMatchObject({ status: "signed-in", userId: userId("misaki") });
  expect((await jar.get())?.value).toBe("misaki");
});

test("an outage does not end the session of a running recording", async () => {
  await jar.set(ticket("misaki"));
  await startSession();
  const before = session.current();
  recording = true;
  service.answers.down = true;
  void session.refresh();
  await vi.advanceTimersByTimeAsync(60_000);
  expect(session.current()).toBe(before);

  recording = false;
  await vi.advanceTimersByTimeAsync(30_000);
  expect(session.current()).toMatchObject({ status: "unknown", problem: "unreachable" });
});

test("an epoch lasts while the same member has the same role", async () => {
  await jar.set(ticket("misaki"));
  await startSession();
  const published: LocalSessionState[] = [];
  session.subscribe((state) => published.push(state));
  const { epoch } = session.current();

  await session.refresh();
  expect(published).toEqual([]);
  service.answers.profile = { display_name: "Sato" };
  await session.refresh();
  expect(published).toMatchObject([{ displayName: "Sato", epoch }]);
  service.answers.profile = { role: "admin" };
  service.answers.session = { role: "admin" };
  await session.refresh();
  expect(published[1]).toMatchObject({ role: "admin" });
  expect(published[1]?.epoch).not.toBe(epoch);
});

test("a response may renew the member's ticket but not bring another member's", async () => {
  await jar.set(ticket("misaki"));
  await startSession();
  const before = session.current();

  await respondWith(ticket("naoto"));
  await session.settle();
  expect(session.current()).toBe(before);
  expect((await jar.get())?.value).toBe("misaki");

  service.answers.session = { user_id: userId("misaki") };
  service.answers.profile = { user_id: userId("misaki"), email: "misaki", display_name: "misaki" };
  await respondWith(ticket("renewed"));
  await session.settle();
  expect(session.current()).toBe(before);
  expect((await jar.get())?.value).toBe("renewed");
});

test("a newer sign-in supersedes the older one", async () => {
  await startSession();
  const first = session.login("misaki", "secret", owner);
  const second = session.login("naoto", "secret", owner);
  expect(await first).toEqual({ ok: false, code: "superseded", status: null });
  expect(await second).toMatchObject({ ok: true, state: { userId: userId("naoto") } });
  expect((await jar.get())?.value).toBe("naoto");
});

test("a sign-in whose page has gone leaves no trace", async () => {
  await startSession();
  let present = true;
  jar.watch(() => {
    present = false;
  });
  const result = await session.login("misaki", "secret", { current: () => present });
  expect(result).toEqual({ ok: false, code: "operation_cancelled", status: null });
  expect(await jar.get()).toBeNull();
});

test("signs out without the service", async () => {
  await jar.set(ticket("misaki"));
  await startSession();
  service.answers.down = true;
  const result = session.logout(owner);
  await vi.advanceTimersByTimeAsync(60_000);
  expect(await result).toMatchObject({ ok: true, state: { status: "unknown" } });
  expect(await jar.get()).toBeNull();
});

test.each([
  ["without an expiry", { expirationDate: undefined }],
  ["of another site policy", { sameSite: "strict" }],
  ["for the whole domain", { domain: "service.example" }],
] as const)("a broken ticket %s keeps nobody from signing in", async (_, flaw) => {
  await cookies.set({ url: SERVICE, ...ticket("broken"), ...flaw });
  await startSession();
  expect(await session.login("misaki", "secret", owner)).toMatchObject({ ok: true });
  expect(await cookies.get({})).toMatchObject([{ value: "misaki", hostOnly: true }]);
});

test("a ticket that is being changed elsewhere is left alone", async () => {
  await jar.set(ticket("misaki"));
  await startSession();
  fenceHeld = true;
  const result = session.login("naoto", "secret", owner);
  await vi.advanceTimersByTimeAsync(6000);
  expect(await result).toEqual({ ok: false, code: "operation_busy", status: null });
  expect((await jar.get())?.value).toBe("misaki");
});
