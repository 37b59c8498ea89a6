import type { DesktopMiniCommandRequest, DesktopMiniSnapshot } from "@rurove/desktop-contract/mini-window";
import { exampleSnapshot } from "@rurove/desktop-contract/testing/example-snapshot";
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { fakePage } from "../../testing/fake-page";
import { LOCAL_MAIN_DOCUMENT, localMiniUrl } from "../../wire/local-documents";
import { createEventPublisher } from "../bridge/event-publisher";
import { TrustedWindowRegistry } from "../bridge/trusted-window-registry";
import { createMiniWindowController, DESKTOP_MINI_COMMAND_TIMEOUT_MS } from "./mini-window-controller";

const newContext = () => ({ sessionId: crypto.randomUUID(), generation: crypto.randomUUID() });
const MEETING = newContext();

const snapshot = (revision: number, more: Partial<DesktopMiniSnapshot> = {}) =>
  exampleSnapshot({ ...MEETING, revision, ...more });

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

const create = () => {
  const main = fakePage();
  const mini = fakePage();
  const registry = new TrustedWindowRegistry({ trustedPreviewChild: () => false });
  const mainFrame = main.show(LOCAL_MAIN_DOCUMENT);
  const miniFrame = mini.show(localMiniUrl("ja"));
  registry.register(main.contents, "main");
  registry.register(mini.contents, "mini");
  const restore = vi.fn();
  const close = vi.fn();
  const controller = createMiniWindowController({
    main: { contents: main.contents, restore },
    registry,
    events: createEventPublisher(registry),
    openWindow: () => ({ contents: mini.contents, show() {}, close, isDestroyed: () => false }),
  });
  const { showMini, updateMini, resolveMiniCommand, sendCommand } = controller.handlers;
  const fromMain = main.sender();
  const current = () => true;
  return {
    controller,
    restore,
    close,
    miniContents: mini.contents,
    show: (context = MEETING) => showMini(context, fromMain, current),
    update: (...args: Parameters<typeof snapshot>) => updateMini(snapshot(...args), fromMain, current),
    /** Settles with null, or with the code of the refusal. */
    command: async (command: DesktopMiniCommandRequest["command"], context = MEETING) => {
      try {
        return await sendCommand({ ...context, command }, mini.sender(), current);
      } catch (error) {
        return (error as Error).message;
      }
    },
    requests: () =>
      mainFrame.sent.map(([, wire]) => (wire as { payload: DesktopMiniCommandRequest }).payload),
    answer: ({ command: _, ...request }: DesktopMiniCommandRequest) =>
      resolveMiniCommand({ ...request, result: { ok: true, value: null } }, main.sender(), current),
    shown: () =>
      miniFrame.sent.map(([, wire]) => (wire as { payload: DesktopMiniSnapshot }).payload.revision),
  };
};

type World = ReturnType<typeof create>;

test("the newest state reaches the small window, also one that was not ready for it", () => {
  const { show, update, shown, controller, miniContents } = create();
  expect(() => update(1)).toThrow("session_stale");
  show();
  update(1);
  update(3);
  expect(() => update(3)).toThrow("request_stale");
  expect(() => update(4, newContext())).toThrow("session_stale");
  controller.miniReady(miniContents);
  expect(shown()).toEqual([1, 3, 3]);
});

test("a command is carried out by the recording's page, one at a time", async () => {
  const { show, command, requests, answer } = create();
  show();
  const paused = command("pause");
  expect(await command("stop")).toBe("operation_busy");
  const [request] = requests();
  expect(request).toEqual({ ...MEETING, id: expect.any(String), command: "pause" });
  answer(request as DesktopMiniCommandRequest);
  expect(await paused).toBeNull();
  expect(() => answer(request as DesktopMiniCommandRequest)).toThrow("request_stale");
});

test.each<[string, string, (world: World) => void]>([
  ["no answer", "operation_timeout", () => vi.advanceTimersByTime(DESKTOP_MINI_COMMAND_TIMEOUT_MS)],
  ["the window closed", "operation_cancelled", (w) => w.controller.miniClosed(w.miniContents)],
  ["another meeting", "session_stale", ({ show }) => show(newContext())],
  ["a stop by the user", "session_stale", (w) => w.update(9, { state: "stopped", stopReason: "user" })],
  ["the recording's page gone", "owner_unavailable", ({ controller }) => controller.ownerLost()],
])("a waiting command ends with %s", async (_, code, happen) => {
  const world = create();
  world.show();
  const waiting = world.command("pause");
  happen(world);
  expect(await waiting).toBe(code);
});

test.each<[string, boolean, Partial<DesktopMiniSnapshot>]>([
  ["a stop by the user", true, { state: "stopped", stopReason: "user" }],
  ["a stop that has to be explained", false, { state: "stopped", stopReason: "silence" }],
])("after %s the window closes: %s", (_, closes, state) => {
  const { show, update, close } = create();
  show();
  update(1, state);
  expect(close).toHaveBeenCalledTimes(closes ? 1 : 0);
});

test("without its page a running recording closes the window, an ended one stays to be read", async () => {
  const running = create();
  running.show();
  running.update(1);
  running.controller.ownerLost();
  expect(running.close).toHaveBeenCalledOnce();

  const { show, update, command, restore, close, controller } = create();
  show();
  update(1, { state: "stopped", stopReason: "silence" });
  controller.ownerLost();
  expect(close).not.toHaveBeenCalled();
  expect(() => update(2)).toThrow("session_stale");
  expect(await command("pause")).toBe("session_stale");
  expect(await command("restore")).toBeNull();
  expect(restore).toHaveBeenCalledOnce();
  show();
  update(1);
});
