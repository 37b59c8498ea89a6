import type { LocalSessionState } from "@rurove/desktop-contract/local-api";
import type { IpcRenderer } from "electron";
import { expect, test, vi } from "vitest";
import { createLocalApiFacade } from "./local-api-facade";
import { createShellChannels } from "./shell-channels";

vi.mock("electron", () => ({}));

const facadeOver = (ipc: object) =>
  createLocalApiFacade(createShellChannels(() => () => {}, ipc as IpcRenderer));

const STATE = { status: "signed-out", epoch: "boot.1", apiBase: "https://service.example" };
const LOST = { ok: false, code: "transport_unavailable" };

const facadeAnswering = (answer: unknown) => {
  const invoke = vi.fn(async () => {
    if (answer instanceof Error) throw answer;
    return answer;
  });
  return facadeOver({ invoke });
};

test.each([
  ["a lost channel", new Error("gone")],
  ["no answer", undefined],
  [
    "an unknown status",
    { ok: true, value: { ...STATE, status: "other" }, state: { ...STATE, status: "other" } },
  ],
  ["a malformed epoch", { ok: true, value: { ...STATE, epoch: "" }, state: { ...STATE, epoch: "" } }],
  ["a failure without a code", { ok: false }],
])("%s is a lost transport to the page", async (_, answer) => {
  const api = facadeAnswering(answer);
  expect(await api.getSession()).toEqual(LOST);
  expect(await api.login("a", "b")).toEqual({ ...LOST, status: null });
});

test("passes sound answers and states on until nobody listens any more", async () => {
  expect(await facadeAnswering({ ok: true, state: STATE }).logout()).toEqual({ ok: true, state: STATE });

  const listeners = new Set<(event: unknown, state: unknown) => void>();
  const transport = {
    on: (_channel: string, listener: () => void) => listeners.add(listener),
    off: (_channel: string, listener: () => void) => listeners.delete(listener),
  };
  const seen: LocalSessionState[] = [];
  const unsubscribe = facadeOver(transport).onSessionChanged((state) => seen.push(state));
  for (const state of [STATE, { ...STATE, status: "other" }])
    for (const listener of listeners) listener({}, state);
  expect(seen).toEqual([STATE]);
  unsubscribe();
  expect(listeners.size).toBe(0);
});
