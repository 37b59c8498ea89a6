import { exampleSnapshot } from "@rurove/desktop-contract/testing/example-snapshot";
import type { IpcRenderer } from "electron";
import { expect, test, vi } from "vitest";
import { listen } from "./bridge-calls";
import { createFacade } from "./desktop-facade";
import { createMiniFacade } from "./mini-facade";
import { createShellChannels } from "./shell-channels";

vi.mock("electron", () => ({}));

const ID = "0d000000-0000-4000-8000-000000000001";
const nothing = { reason: null, sessionId: null };

const fakeShell = (reply: () => unknown = () => ({ ok: true, value: null })) => {
  const listeners = new Map<string, (event: unknown, message: unknown) => void>();
  const transport = {
    invoke: vi.fn(async (_channel: string, _wire: unknown) => reply()),
    send: vi.fn(),
    on: (channel: string, listener: () => void) => listeners.set(channel, listener),
    off: (channel: string) => listeners.delete(channel),
  };
  return {
    shell: createShellChannels(() => () => {}, transport as unknown as IpcRenderer),
    asked: transport.invoke,
    say: (event: string, message: unknown) => listeners.get(`rurove.desktop.v1.${event}`)?.({}, message),
  };
};

test("a sound request goes out in the bridge's form, an unsound one stays here", async () => {
  const { shell, asked } = fakeShell();
  const desktop = createFacade(shell);
  expect(await desktop.setProtection(nothing)).toEqual({ ok: true, value: null });
  expect(asked).toHaveBeenCalledExactlyOnceWith("rurove.desktop.v1.setProtection", {
    version: 1,
    input: nothing,
  });
  expect(await desktop.beginSignIn("google", "//evil.example")).toMatchObject({
    error: { code: "invalid_argument", retryable: false },
  });
  expect(asked).toHaveBeenCalledOnce();
});

test.each([
  ["an answer of another kind", () => ({ ok: true, value: 5 }), "bridge_incompatible"],
  ["no answer", () => undefined, "bridge_incompatible"],
  [
    "a broken channel",
    () => {
      throw new Error("gone");
    },
    "transport_unavailable",
  ],
])("%s becomes a failure", async (_, reply, code) => {
  const desktop = createFacade(fakeShell(reply).shell);
  expect(await desktop.setProtection(nothing)).toMatchObject({ ok: false, error: { code } });
});

test("only sound events arrive, and none after the end", () => {
  const { shell, say } = fakeShell();
  const heard = vi.fn();
  const payload = { kind: "resume", sequence: 1 };
  const stop = listen(shell, "onPowerEvent", heard);
  say("onPowerEvent", { version: 1, payload, extra: 0 });
  say("onPowerEvent", { version: 2, payload });
  say("onPowerEvent", { version: 1, payload: { ...payload, sequence: 0 } });
  expect(heard).not.toHaveBeenCalled();
  say("onPowerEvent", { version: 1, payload });
  expect(heard).toHaveBeenCalledExactlyOnceWith(payload);
  stop();
  stop();
  say("onPowerEvent", { version: 1, payload });
  expect(heard).toHaveBeenCalledOnce();
});

test("the mini page always gets the newest snapshot, also when it comes late", async () => {
  const { shell, say } = fakeShell();
  const mini = createMiniFacade(shell, () => () => {});
  const snapshot = (revision: number, generation = ID) =>
    exampleSnapshot({ sessionId: ID, generation, revision });
  const publish = (...args: Parameters<typeof snapshot>) =>
    say("onSnapshot", { version: 1, payload: snapshot(...args) });
  const seen: number[] = [];
  publish(5);
  publish(4);
  mini.onSnapshot(() => {
    throw new Error("in trouble");
  });
  mini.onSnapshot(({ revision }) => seen.push(revision));
  const stopped = mini.onSnapshot(({ revision }) => seen.push(-revision));
  stopped();
  await Promise.resolve();
  publish(3);
  publish(6);
  publish(1, ID.replace("0d", "0e"));
  expect(seen).toEqual([5, 6, 1]);
});
