import { EventEmitter } from "node:events";
import type { Locale } from "@rurove/desktop-contract/paths";
import type { App, BrowserWindow } from "electron";
import { expect, test, vi } from "vitest";
import { fakePage } from "../../testing/fake-page";
import { testConfig } from "../../testing/test-config";
import { LOCAL_MAIN_DOCUMENT, localMiniUrl } from "../../wire/local-documents";
import { createBridgeHandlers } from "../bridge/bridge-handlers";
import { createEventPublisher } from "../bridge/event-publisher";
import { TrustedWindowRegistry } from "../bridge/trusted-window-registry";
import { installMiniWindow } from "./install-mini-window";

vi.mock("electron", () => ({}));
vi.mock("../layout", () => ({ LAYOUT: {} }));

const fakeWindow = (shown: boolean) => {
  const page = fakePage();
  let visible = shown;
  let destroyed = false;
  let fullScreen = false;
  const window = Object.assign(new EventEmitter(), {
    webContents: page.contents,
    isDestroyed: () => destroyed,
    isVisible: () => visible,
    isMinimized: () => false,
    isFullScreen: () => fullScreen,
    setFullScreen(on: boolean) {
      fullScreen = on;
    },
    focus() {},
    loadURL: async () => {},
    setAlwaysOnTop() {},
    show() {
      visible = true;
    },
    hide() {
      visible = false;
    },
    close() {
      destroyed = true;
      visible = false;
      window.emit("closed");
    },
  });
  return { page, window: window as unknown as BrowserWindow };
};

const create = async () => {
  const registry = new TrustedWindowRegistry({ trustedPreviewChild: () => false });
  const bridge = createBridgeHandlers(testConfig, registry, async () => {}, "linux");
  const main = fakeWindow(true);
  const mini = fakeWindow(false);
  const app = new EventEmitter();
  main.page.show(LOCAL_MAIN_DOCUMENT);
  registry.register(main.page.contents, "main");
  const claims = { document: true };
  const shown: { locale: Locale } = { locale: "ja" };
  installMiniWindow({
    main: main.window,
    app: app as unknown as App,
    locale: () => shown.locale,
    registry,
    bridge,
    events: createEventPublisher(registry),
    claimDocument: () => claims.document,
    openWindow: () => mini.window,
  });
  // The member has changed it since the start, and the small window speaks it, too.
  shown.locale = "vi";
  const context = { sessionId: crypto.randomUUID(), generation: crypto.randomUUID() };
  await bridge.invoke("showMini", main.page.sender(), { version: 1, input: context });
  return {
    bridge,
    context,
    main,
    mini,
    app,
    claims,
    commit() {
      const url = localMiniUrl("vi");
      mini.page.show(url);
      mini.page.contents.emit("did-navigate", {} as never, url, -1, "");
    },
    visible: () => [main.window.isVisible(), mini.window.isVisible()],
  };
};

test("the main window goes when the small one can be used, and comes back when it closes", async () => {
  const { commit, mini, visible } = await create();
  mini.window.emit("ready-to-show");
  expect(visible()).toEqual([true, true]);
  commit();
  expect(visible()).toEqual([false, true]);
  mini.window.close();
  expect(visible()).toEqual([true, false]);
});

test("the main window leaves full screen before it goes, unless its member is back by then", async () => {
  for (const isBack of [false, true]) {
    const { bridge, commit, context, main, mini, visible } = await create();
    main.window.setFullScreen(true);
    mini.window.emit("ready-to-show");
    commit();
    expect([visible(), main.window.isFullScreen()]).toEqual([[true, true], false]);
    const input = { ...context, command: "restore" };
    if (isBack) await bridge.invoke("sendCommand", mini.page.sender(), { version: 1, input });
    main.window.emit("leave-full-screen");
    expect(visible()).toEqual([isBack, true]);
  }
});

test.each<[string, (world: Awaited<ReturnType<typeof create>>) => void]>([
  [
    "was not served by the shell",
    ({ claims, commit }) => {
      claims.document = false;
      commit();
    },
  ],
  [
    "does not load",
    ({ mini }) =>
      mini.page.contents.emit("did-fail-load", {} as never, -2, "", localMiniUrl("vi"), true, 1, 1),
  ],
  [
    "crashes in use",
    ({ mini, commit }) => {
      mini.window.emit("ready-to-show");
      commit();
      mini.page.contents.emit("render-process-gone", {} as never, {} as never);
    },
  ],
])("a small page that %s leaves the main window on show", async (_, happen) => {
  const world = await create();
  happen(world);
  expect(world.mini.window.isDestroyed()).toBe(true);
  expect(world.visible()).toEqual([true, false]);
});

test("whoever quits or starts the application again finds the main window", async () => {
  for (const event of ["before-quit", "activate"]) {
    const { mini, commit, app, visible } = await create();
    mini.window.emit("ready-to-show");
    commit();
    app.emit(event);
    expect(visible()).toEqual([true, true]);
  }
});
