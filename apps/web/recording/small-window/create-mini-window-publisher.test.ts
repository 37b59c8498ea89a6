import type {
  DesktopMiniCommandRequest,
  DesktopMiniSnapshot,
  MiniCommand,
} from "@rurove/desktop-contract/mini-window";
import type { ErrorCode } from "@rurove/desktop-contract/result";
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { createMiniWindowPublisher } from "./create-mini-window-publisher";
import { recordingPage, spokenLine } from "./testing/recording-page";

const MEETING = "0b0e7a1c-5f0e-4c58-9a55-0d7f5f4f3c11";
const OTHER_MEETING = "1c1f8b2d-6a1f-4d69-8b66-1e8a6a5a4d22";
const DONE = { ok: true, value: null } as const;
const refused = (code: ErrorCode) =>
  ({ ok: false, error: { code, message: `Desktop operation failed: ${code}`, retryable: false } }) as const;

const saying = (text: string) => recordingPage({ finals: [spokenLine(1, text)] });

function openWindow() {
  let ask = (_: DesktopMiniCommandRequest) => {};
  const sent: DesktopMiniSnapshot[] = [];
  const bridge = {
    showMini: vi.fn(async () => DONE),
    updateMini: vi.fn(
      async (snapshot: DesktopMiniSnapshot): Promise<typeof DONE | ReturnType<typeof refused>> => {
        sent.push(snapshot);
        return DONE;
      },
    ),
    resolveMiniCommand: vi.fn(async () => DONE),
    onMiniCommand: (listener: typeof ask) => {
      ask = listener;
      return () => {};
    },
  };
  const handlers = {
    pause: vi.fn<() => unknown>(),
    resume: vi.fn<() => unknown>(),
    stop: vi.fn<() => unknown>(),
    extendSilence: vi.fn(),
    extendPause: vi.fn(),
    confirmPresence: vi.fn(),
  };
  const onClosed = vi.fn();
  const publisher = createMiniWindowPublisher(bridge, () => handlers, { onClosed });
  /** The answers that the window gets. */
  const press = async (...commands: MiniCommand[]) => {
    bridge.resolveMiniCommand.mockClear();
    const { sessionId, generation } = sent.at(-1) as DesktopMiniSnapshot;
    for (const command of commands) ask({ sessionId, generation, id: crypto.randomUUID(), command });
    await vi.advanceTimersByTimeAsync(0);
    return (bridge.resolveMiniCommand.mock.calls as unknown[][]).map(([answer]) => {
      const { result } = answer as { result: typeof DONE | ReturnType<typeof refused> };
      return result.ok ? "done" : result.error.code;
    });
  };
  return { bridge, handlers, onClosed, publisher, sent, press };
}

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

const textsOf = (sent: DesktopMiniSnapshot[]) => sent.map(({ transcript }) => transcript.finals[0]?.text);

test("the first change goes out at once, of those that follow the newest after half a second", async () => {
  const { publisher, sent } = openWindow();
  await publisher.show(MEETING);
  for (const text of ["a", "b", "c"]) publisher.publish(saying(text));
  expect(textsOf(sent)).toEqual(["a"]);
  await vi.advanceTimersByTimeAsync(499);
  expect(sent).toHaveLength(1);
  await vi.advanceTimersByTimeAsync(1);
  expect(textsOf(sent)).toEqual(["a", "c"]);
  expect(sent.map(({ revision }) => revision)).toEqual([1, 2]);
});

test("a window that the member closed is forgotten, and opens as a new one", async () => {
  const { publisher, sent, bridge, onClosed } = openWindow();
  await publisher.show(MEETING);
  bridge.updateMini.mockImplementationOnce(async () => refused("request_stale"));
  publisher.publish(saying("a"));
  await vi.advanceTimersByTimeAsync(500);
  expect(publisher.open).toBe(true);
  bridge.updateMini.mockImplementationOnce(async () => refused("session_stale"));
  publisher.publish(saying("b"));
  await vi.advanceTimersByTimeAsync(0);
  expect(publisher.open).toBe(false);
  expect(onClosed).toHaveBeenCalledOnce();

  await publisher.show(MEETING);
  publisher.publish(saying("c"));
  await publisher.show(OTHER_MEETING);
  expect(sent.map(({ revision }) => revision)).toEqual([1, 1]);
  expect(new Set(sent.map(({ generation }) => generation)).size).toBe(2);
});

test("the window's buttons get true answers", async () => {
  const { publisher, handlers, press } = openWindow();
  await publisher.show(MEETING);
  publisher.publish(saying("a"));
  expect(await press("pause")).toEqual(["done"]);
  handlers.resume.mockReturnValue(false);
  expect(await press("resume")).toEqual(["invalid_state"]);
  handlers.resume.mockRejectedValue(new Error("no microphone"));
  expect(await press("resume")).toEqual(["internal_error"]);

  // Saving takes long; nobody waits for it in front of a dead button.
  handlers.stop.mockReturnValue(new Promise(() => {}));
  expect(await press("stop")).toEqual(["done"]);

  handlers.pause.mockReturnValue(new Promise((resolve) => setTimeout(resolve, 1000)));
  expect(await press("pause", "stop")).toEqual(["operation_busy"]);
  await vi.advanceTimersByTimeAsync(1000);
  expect(await press("confirm-presence")).toEqual(["done"]);
});
