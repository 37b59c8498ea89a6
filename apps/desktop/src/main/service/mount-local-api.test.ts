import { randomUUID } from "node:crypto";
import type { LocalApi, LocalApiRequest, LocalSessionState } from "@rurove/desktop-contract/local-api";
import { EXAMPLE_PASSWORD } from "@rurove/local-service/example/accounts";
import { useLocalService } from "@rurove/local-service/testing";
import { session } from "electron";
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { createLocalApiFacade } from "../../preload/local-api-facade";
import { createShellChannels } from "../../preload/shell-channels";
import { fakeIpc } from "../../testing/fake-ipc";
import { fakeFrame, fakePage } from "../../testing/fake-page";
import { testConfig } from "../../testing/test-config";
import { localEntryUrl } from "../../wire/local-documents";
import { createBridgeHandlers } from "../bridge/bridge-handlers";
import { createPageChannels } from "../bridge/page-channels";
import { TrustedWindowRegistry } from "../bridge/trusted-window-registry";
import { createSignedInMember } from "./member/signed-in-member";
import { mountLocalApi } from "./mount-local-api";
import { SESSION_COOKIE } from "./partition/cookie-write";

vi.mock("electron", () => import("../../testing/partitions"));

const service = useLocalService();

const startShell = (partitionName = randomUUID()) => {
  const config = { ...testConfig, appOrigin: service.origin(), apiUrl: `${service.origin()}/api` };
  const partition = session.fromPartition(partitionName);
  const registry = new TrustedWindowRegistry({ trustedPreviewChild: () => false });
  const openBrowser = vi.fn(async (_url: string) => {});
  const bridge = createBridgeHandlers(config, registry, openBrowser, "linux");
  const { ipc, transportOf } = fakeIpc();
  const channels = createPageChannels({ registry, isStatusPage: () => false, ipc });
  const { dispose } = mountLocalApi({
    apiOrigin: service.origin(),
    partition,
    member: createSignedInMember({ config, partition, openBrowser, isRecording: () => false }),
    registry,
    channels,
    bridge,
    features: [],
  });

  const page = fakePage();
  const frame = page.show(localEntryUrl());
  registry.register(page.contents, "main");
  const api: LocalApi = createLocalApiFacade(
    createShellChannels(() => () => {}, transportOf(page.sender, frame)),
  );
  return {
    api,
    frame,
    openBrowser,
    dispose,
    ticket: async () => (await partition.cookies.get({ name: SESSION_COOKIE }))[0]?.value,
    beginSignIn: () =>
      bridge.invoke("beginSignIn", page.sender(), {
        version: 1,
        input: { provider: "google", returnPath: "/ja/meetings" },
      }),
  };
};

let shell: ReturnType<typeof startShell>;
beforeEach(async () => {
  await service.control("reset");
  shell = startShell();
});
afterEach(() => shell.dispose());

const signIn = (name: string, password = EXAMPLE_PASSWORD) =>
  shell.api.login(`${name}@komorebi.example`, password);

const request = (epoch: string, path: string, rest: Partial<LocalApiRequest> = {}) =>
  shell.api.request({
    version: 1,
    id: randomUUID(),
    epoch,
    method: "GET",
    path: `/api/v1/${path}`,
    headers: {},
    body: null,
    ...rest,
  });

/** Browser sign-ins that the service has been told to forget. */
const cancelled = async (): Promise<number> => {
  const { body } = await service.anonymous("GET", "/_control/log");
  const requests: { method: string; path: string; status: number }[] = body.requests;
  return requests.filter(
    ({ method, path, status }) => method === "DELETE" && path.includes("/desktop/flows/") && status === 200,
  ).length;
};

test("one session from sign-in to sign-out", async () => {
  const published: LocalSessionState["status"][] = [];
  await shell.api.getSession();
  shell.api.onSessionChanged(({ status }) => published.push(status));

  expect(await signIn("misaki.sato", "wrong")).toEqual({
    ok: false,
    code: "invalid_credentials",
    status: 401,
  });
  const signedIn = await signIn("misaki.sato");
  if (!signedIn.ok) throw new Error(signedIn.code);
  const { epoch } = signedIn.state;
  expect(await request(epoch, "members/me/quota")).toMatchObject({ ok: true, value: { status: 200 } });

  expect(await shell.api.logout()).toMatchObject({ ok: true, state: { status: "signed-out" } });
  expect(await shell.ticket()).toBeUndefined();
  expect(await request(epoch, "members/me/quota")).toEqual({ ok: false, code: "session_stale" });
  expect(published).toEqual(["signed-out", "signed-in", "signed-out"]);
});

test.each([
  ["naoto.takahashi", { status: "select-org", organizations: [{}, {}] }],
  ["makoto.ito", { status: "membership-blocked", reason: "suspended", organizations: [{}] }],
  ["sakura.watanabe", { status: "membership-blocked", reason: "removed", organizations: [] }],
  ["operator", { status: "operator-only" }],
])("%s signs in to %o", async (name, state) => {
  expect(await signIn(name)).toMatchObject({ ok: true, state });
});

test("a locked member hears how long to wait", async () => {
  const refusal = await signIn("sho.kato");
  expect(refusal).toMatchObject({ ok: false, code: "login_locked", status: 429 });
  expect(!refusal.ok && refusal.retryAfterSeconds).toBeGreaterThan(13 * 60);
});

test("choosing another organisation begins a new epoch and ends the old one's requests", async () => {
  await signIn("naoto.takahashi");
  const { value: choice } = (await shell.api.getSession()) as { value: LocalSessionState };
  if (choice.status !== "select-org") throw new Error(choice.status);
  const epochs = [choice.epoch];
  for (const { orgId } of choice.organizations) {
    const chosen = await shell.api.selectOrg(orgId);
    expect(chosen).toMatchObject({ ok: true, state: { status: "signed-in", orgId } });
    if (chosen.ok) epochs.push(chosen.state.epoch);
  }
  expect(new Set(epochs).size).toBe(3);
  expect(await request(epochs[1] ?? "", "projects")).toEqual({ ok: false, code: "session_stale" });
  expect(await request(epochs[2] ?? "", "projects")).toMatchObject({ ok: true, value: { status: 200 } });
});

test("the service may renew a ticket, and may not swap it for another member's", async () => {
  const signedIn = await signIn("misaki.sato");
  if (!signedIn.ok) throw new Error(signedIn.code);
  const { epoch } = signedIn.state;
  const email = "misaki.sato@komorebi.example";
  const first = await shell.ticket();

  await service.control("session", { email, do: "rotate" });
  expect(await request(epoch, "projects")).toMatchObject({ ok: true, value: { status: 200 } });
  const renewed = await shell.ticket();
  expect(renewed).not.toBe(first);

  await service.control("session", { email, do: "become", as: "kenta.suzuki@komorebi.example" });
  await request(epoch, "projects");
  expect(await shell.ticket()).toBe(renewed);
  expect(await shell.api.refresh()).toMatchObject({ value: { status: "signed-in", email, epoch } });
});

test("a preview that is not proven silences the page, but ends nothing that the page has or has begun", async () => {
  const signedIn = await signIn("misaki.sato");
  const published: LocalSessionState["status"][] = [];
  await shell.api.getSession();
  shell.api.onSessionChanged(({ status }) => published.push(status));

  const preview = fakeFrame({ url: "blob:rurove://app/0d000000-0000-4000-8000-000000000001" });
  const signedOut = shell.api.logout();
  Object.assign(shell.frame, { framesInSubtree: [...shell.frame.framesInSubtree, preview] });
  const epoch = signedIn.ok ? signedIn.state.epoch : "";
  expect(await request(epoch, "projects")).toEqual({ ok: false, code: "untrusted_sender" });

  expect(await signedOut).toMatchObject({ ok: true });
  expect(published).toEqual(["signed-out"]);
});

test("signs in through the browser", async () => {
  const result = shell.beginSignIn();
  await vi.waitFor(() => expect(shell.openBrowser).toHaveBeenCalled());
  expect(shell.openBrowser.mock.calls[0]?.[0]).toMatch(
    /\/ja\/desktop\/connect\?flow_id=[0-9a-f-]{36}#provider=google$/,
  );
  await service.control("flow", { do: "approve", email: "lan.nguyen@komorebi.example" });
  expect(await result).toEqual({ ok: true, value: null });
  expect(await shell.api.getSession()).toMatchObject({
    ok: true,
    value: { status: "signed-in", email: "lan.nguyen@komorebi.example" },
  });
  expect(await cancelled()).toBe(0);
});

test("each browser sign-in that is given up is cancelled on the service once, at the latest when the shell ends", async () => {
  const flowsStarted = (count: number) =>
    vi.waitFor(async () => expect(shell.openBrowser).toHaveBeenCalledTimes(count));

  const first = shell.beginSignIn();
  await flowsStarted(1);
  const second = shell.beginSignIn();
  await flowsStarted(2);
  expect(await first).toMatchObject({ ok: false, error: { code: "request_stale" } });
  expect(await cancelled()).toBe(1);

  expect(await signIn("misaki.sato")).toMatchObject({ ok: true });
  expect(await second).toMatchObject({ ok: false, error: { code: "operation_cancelled" } });
  expect(await cancelled()).toBe(2);

  const third = shell.beginSignIn();
  await flowsStarted(3);
  await shell.dispose();
  expect(await cancelled()).toBe(3);
  await third;
  expect(await cancelled()).toBe(3);
});
