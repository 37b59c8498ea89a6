import { EventEmitter } from "node:events";
import type { DesktopCloseRequest } from "@rurove/desktop-contract/lifecycle";
import type { App, BrowserWindow } from "electron";
import { expect, test, vi } from "vitest";
import { fakePage } from "../../testing/fake-page";
import { testConfig } from "../../testing/test-config";
import { LOCAL_MAIN_DOCUMENT, localEntryUrl } from "../../wire/local-documents";
import { createBridgeHandlers } from "../bridge/bridge-handlers";
import { createEventPublisher } from "../bridge/event-publisher";
import { TrustedWindowRegistry } from "../bridge/trusted-window-registry";
import { createProtection } from "../protection";
import { installNativeLifecycle } from "./install-native-lifecycle";

const create = () => {
  const page = fakePage();
  const { contents } = page;
  const registry = new TrustedWindowRegistry({ trustedPreviewChild: () => false });
  const bridge = createBridgeHandlers(testConfig, registry, async () => {}, "linux");
  const status = { shown: false };
  const member = { epoch: "first" };
  let loading = false;
  Object.assign(contents, { reload: vi.fn(), isLoadingMainFrame: () => loading });

  /** A gesture as the platform reports it; true when it was held back. */
  const gesture = (target: EventEmitter, name: string, ...details: object[]): boolean => {
    const preventDefault = vi.fn();
    target.emit(name, { preventDefault }, ...details);
    return preventDefault.mock.calls.length > 0;
  };
  const closed = vi.fn();
  const window = Object.assign(new EventEmitter(), {
    webContents: contents,
    isDestroyed: () => false,
    close: () => gesture(window, "close") || closed(),
  });
  const app = Object.assign(new EventEmitter(), {
    quit: () => gesture(app, "before-quit") || window.close(),
  });

  const lifecycle = installNativeLifecycle({
    window: window as unknown as BrowserWindow,
    app: app as unknown as App,
    registry,
    bridge,
    events: createEventPublisher(registry),
    protection: createProtection(),
    ownerEpoch: () => member.epoch,
    showsStatusPage: () => status.shown,
    entryUrl: localEntryUrl,
  });

  let frame = page.show(LOCAL_MAIN_DOCUMENT);
  registry.register(contents, "main");
  const sent = <T>(event: string): T[] =>
    frame.sent
      .filter(([channel]) => channel.endsWith(event))
      .map(([, wire]) => (wire as { payload: T }).payload);
  const call = (method: "setProtection" | "resolveClose", input: object) =>
    bridge.invoke(method, page.sender(), { version: 1, input });

  return {
    page,
    registry,
    status,
    member,
    app,
    window,
    closed,
    lifecycle,
    gesture,
    start() {
      loading = true;
      contents.emit("did-start-navigation", { isMainFrame: true, isSameDocument: false } as never);
      registry.suspend(contents.id);
    },
    commit() {
      loading = false;
      frame = page.show(LOCAL_MAIN_DOCUMENT);
      contents.emit("did-navigate", {} as never, LOCAL_MAIN_DOCUMENT, 200, "");
      registry.register(contents, "main");
    },
    async stay() {
      loading = false;
      registry.reconcile(contents, "main");
      contents.emit("did-stop-loading");
      await Promise.resolve();
    },
    report: () => call("setProtection", { reason: null, sessionId: null }),
    questions: () => sent<DesktopCloseRequest>("onCloseRequest"),
    capabilities: () => sent("onCapabilitiesChanged"),
    allow: (id = "") => call("resolveClose", { id, decision: "allow" }),
  };
};

test("an allowed quit closes the window without a second question", async () => {
  const { app, closed, gesture, questions, allow } = create();
  expect(gesture(app, "before-quit")).toBe(true);
  await allow(questions()[0]?.id);
  expect(closed).toHaveBeenCalledOnce();
  expect(questions()).toHaveLength(1);
});

test("a close during a load is put to the new document, and a quit counts for more", async () => {
  const { start, commit, report, app, window, gesture, questions } = create();
  start();
  expect(gesture(window, "close")).toBe(true);
  expect(gesture(app, "before-quit")).toBe(true);
  expect(gesture(window, "close")).toBe(true);
  commit();
  await Promise.resolve();
  expect(questions()).toEqual([]);
  await report();
  expect(questions()).toEqual([{ id: expect.any(String), action: "quit" }]);
});

test("a close during a load is not forgotten when somebody else is signed in at its end", async () => {
  const { start, commit, report, member, window, closed, gesture, questions, allow } = create();
  start();
  gesture(window, "close");
  member.epoch = "second";
  commit();
  await report();
  await allow(questions()[0]?.id);
  expect(closed).toHaveBeenCalledOnce();
});

test("a navigation that comes to nothing leaves a document that is asked at once", async () => {
  const { start, stay, window, gesture, questions, capabilities } = create();
  start();
  gesture(window, "close");
  await stay();
  expect(questions()).toHaveLength(1);
  // What it had reported was forgotten at the start.
  expect(capabilities()).toHaveLength(1);
});

test.each<[string, (world: ReturnType<typeof create>) => void]>([
  ["a crash", ({ page }) => page.contents.emit("render-process-gone", {} as never, {} as never)],
  [
    "a load that fails",
    ({ page, start }) => {
      start();
      page.contents.emit("did-fail-load", {} as never, -2, "", LOCAL_MAIN_DOCUMENT, true, 1, 1);
    },
  ],
  ["the status page", ({ status }) => Object.assign(status, { shown: true })],
  ["a page that has lost its trust", ({ page, registry }) => registry.revoke(page.contents.id)],
])("%s leaves nothing to lose", (_, happen) => {
  const world = create();
  happen(world);
  expect(world.gesture(world.window, "close")).toBe(false);
  expect(world.gesture(world.app, "before-quit")).toBe(false);
  world.lifecycle.request("reload");
  expect(world.page.contents.reload).toHaveBeenCalledOnce();
});

test("a page that objects after all is asked again about the same gesture", async () => {
  const { page, window, gesture, questions, allow } = create();
  gesture(window, "close");
  await allow(questions()[0]?.id);
  page.contents.emit("will-prevent-unload", {} as never);
  page.contents.emit("will-prevent-unload", {} as never);
  expect(questions().map(({ action }) => action)).toEqual(["close", "close"]);
});

test.each([
  [{ key: "F5" }, true],
  [{ key: "r", control: true }, true],
  [{ key: "R", meta: true, shift: true }, true],
  [{ key: "r" }, false],
])("the keys %o reload: %s", (press, reloads) => {
  const { page, gesture, questions } = create();
  const key = { type: "keyDown", control: false, meta: false, ...press };
  expect(gesture(page.contents, "before-input-event", key)).toBe(reloads);
  expect(questions()).toHaveLength(reloads ? 1 : 0);
});
