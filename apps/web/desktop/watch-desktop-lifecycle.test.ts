import type { DesktopBridge } from "@rurove/desktop-contract/bridge";
import { beforeEach, expect, it, vi } from "vitest";
import { MAX_REMEMBERED_CLOSE_REQUESTS, watchDesktopLifecycle } from "./watch-desktop-lifecycle";

let emitClose: (request: unknown) => void;
let emitPower: (event: unknown) => void;
const resolveClose = vi.fn();
const bridge = {
  onCloseRequest: (listener: typeof emitClose) => {
    emitClose = listener;
    return () => {};
  },
  onPowerEvent: (listener: typeof emitPower) => {
    emitPower = listener;
    return () => {};
  },
  resolveClose,
} as unknown as DesktopBridge;

const id = (number: number) => `00000000-0000-4000-8000-${String(number).padStart(12, "0")}`;
const ask = (number: number) => emitClose({ id: id(number), action: "close" });
const answers = () => resolveClose.mock.calls.map(([{ id, decision }]) => [Number(id.slice(-12)), decision]);
const settled = () => new Promise((resolve) => setTimeout(resolve));

beforeEach(() => {
  resolveClose.mockReset().mockResolvedValue({ ok: true, value: null });
});

it("decides one request at a time and only the newest of those that wait", async () => {
  let decide = (_decision: string) => {};
  watchDesktopLifecycle(bridge, {
    requestClose: () =>
      new Promise((resolve) => {
        decide = resolve;
      }),
  });
  ask(1);
  ask(2);
  ask(3);
  decide("allow");
  await settled();
  decide("anything else");
  await settled();
  expect(answers()).toEqual([
    [1, "allow"],
    [3, "cancel"],
  ]);
});

it("keeps the window when the question fails, and says when its answer was lost", async () => {
  const closeFailed = vi.fn();
  const requestClose = vi.fn().mockRejectedValueOnce(new Error("gone")).mockResolvedValue("allow");
  const stop = watchDesktopLifecycle(bridge, { requestClose, closeFailed });
  ask(1);
  await settled();
  resolveClose.mockResolvedValue({ ok: false });
  ask(2);
  await settled();
  expect(answers()).toEqual([
    [1, "cancel"],
    [2, "allow"],
  ]);
  expect(closeFailed).toHaveBeenCalledTimes(1);
  stop();
  ask(3);
  await settled();
  expect(answers()).toHaveLength(2);
});

it("answers a repeated request once, as long as it remembers it", async () => {
  watchDesktopLifecycle(bridge, { requestClose: async () => "allow" });
  const others = Array.from({ length: MAX_REMEMBERED_CLOSE_REQUESTS }, (_, index) => index + 2);
  for (const number of [1, 1, ...others, 2, 1]) {
    ask(number);
    await settled();
  }
  const decided = answers().map(([number]) => number);
  expect(decided).toEqual([1, ...others, 1]);
});

it("hands on power events in their own order", () => {
  const onPower = vi.fn();
  watchDesktopLifecycle(bridge, { requestClose: async () => "allow" }, onPower);
  for (const sequence of [3, 2, 4]) emitPower({ kind: "suspend", sequence });
  expect(onPower.mock.calls.map(([{ sequence }]) => sequence)).toEqual([3, 4]);
});
