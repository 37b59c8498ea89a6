import { expect, test, vi } from "vitest";
import { fakePage } from "../../testing/fake-page";
import { testConfig } from "../../testing/test-config";
import { LOCAL_MAIN_DOCUMENT } from "../../wire/local-documents";
import { type BridgeHandler, createBridgeHandlers } from "./bridge-handlers";
import { DesktopHandlerError } from "./desktop-error";
import { createEventPublisher } from "./event-publisher";
import { TrustedWindowRegistry } from "./trusted-window-registry";

const create = (open = vi.fn(async (_url: string) => {})) => {
  const registry = new TrustedWindowRegistry({ trustedPreviewChild: () => false });
  const page = fakePage();
  page.show(LOCAL_MAIN_DOCUMENT);
  const generation = registry.register(page.contents, "main");
  const bridge = createBridgeHandlers(testConfig, registry, open, "linux");
  const ask = (method: Parameters<typeof bridge.invoke>[0], input: unknown) =>
    bridge.invoke(method, page.sender(), { version: 1, input });
  return { registry, page, bridge, ask, open, generation };
};
const refusal = (code: string) => ({ ok: false, error: expect.objectContaining({ code }) });
const nothing = { reason: null, sessionId: null };

test.each([
  [null, "bridge_incompatible"],
  ["text", "bridge_incompatible"],
  [{ input: null }, "bridge_incompatible"],
  [{ version: 2, input: null }, "bridge_incompatible"],
  [{ version: 1 }, "invalid_argument"],
  [{ version: 1, input: null, extra: 0 }, "invalid_argument"],
  [{ version: 1, input: 5 }, "invalid_argument"],
])("the request %j is refused with %s", async (wire, code) => {
  const { bridge, page } = create();
  expect(await bridge.invoke("getCapabilities", page.sender(), wire)).toEqual(refusal(code));
});

test("a method without a handler is not offered, whatever is asked", async () => {
  const { ask } = create();
  expect(await ask("setProtection", nothing)).toEqual(refusal("capability_unavailable"));
  expect(await ask("setProtection", { reason: "recording" })).toEqual(refusal("invalid_argument"));
});

test("what a handler throws or returns wrongly reaches the page as a code", async () => {
  const { ask, bridge } = create();
  const respond = (setProtection: BridgeHandler<"setProtection">) =>
    bridge.registerModule("lifecycle", { setProtection, resolveClose: () => null });
  respond(() => 5 as unknown as null);
  expect(await ask("setProtection", nothing)).toEqual(refusal("internal_error"));
  respond(() => {
    throw new DesktopHandlerError("operation_busy");
  });
  expect(await ask("setProtection", nothing)).toEqual({
    ok: false,
    error: { code: "operation_busy", message: "Desktop operation failed: operation_busy", retryable: true },
  });
});

test("an answer is dropped when its document went away meanwhile", async () => {
  const { ask, bridge, page, registry } = create();
  bridge.registerModule("lifecycle", {
    resolveClose: () => null,
    setProtection(_input, _event, ownerCurrent) {
      expect(ownerCurrent()).toBe(true);
      page.show(LOCAL_MAIN_DOCUMENT);
      registry.register(page.contents, "main");
      expect(ownerCurrent()).toBe(false);
      return null;
    },
  });
  expect(await ask("setProtection", nothing)).toEqual(refusal("untrusted_sender"));
});

test("one address at a time goes to the system", async () => {
  let opened = () => {};
  const { ask, open } = create(
    vi.fn(
      () =>
        new Promise<void>((resolve) => {
          opened = resolve;
        }),
    ),
  );
  const target = { purpose: "admin", path: "/ja/org-admin" };
  const first = ask("openExternal", target);
  expect(await ask("openExternal", target)).toEqual(refusal("operation_busy"));
  opened();
  expect(await first).toEqual({ ok: true, value: null });
  expect(open).toHaveBeenCalledExactlyOnceWith(`${testConfig.appOrigin}/ja/org-admin`, "admin");
  expect(await ask("openExternal", { purpose: "microphone-settings" })).toEqual(refusal("unsafe_target"));
  expect(await ask("openExternal", { purpose: "support", url: "https://example.com/" })).toEqual(
    refusal("unsafe_target"),
  );
});

test("a capability is offered only with its handlers, and tells of changes only", () => {
  const { bridge } = create();
  const heard = vi.fn();
  bridge.onCapabilitiesChanged(() => {
    throw new Error("in trouble");
  });
  const stop = bridge.onCapabilitiesChanged(heard);
  expect(() => bridge.setCapabilities({ signIn: "available" })).toThrow("no handler");
  bridge.registerModule("signIn", { beginSignIn: () => null });
  bridge.setCapabilities({ signIn: "available" });
  bridge.setCapabilities({ signIn: "available" });
  expect(heard).toHaveBeenCalledExactlyOnceWith(bridge.capabilities);
  expect(bridge.capabilities.signIn).toBe("available");
  stop();
  bridge.setCapabilities({ signIn: "unavailable" });
  expect(heard).toHaveBeenCalledOnce();
});

test("events reach the document they were meant for, and no other", () => {
  const { registry, page, generation } = create();
  const events = createEventPublisher(registry);
  const suspend = { kind: "suspend", sequence: 1 } as const;
  expect(events.publish(page.contents, "onPowerEvent", suspend, generation)).toBe(true);
  expect(page.contents.mainFrame).toMatchObject({
    sent: [["rurove.desktop.v1.onPowerEvent", { version: 1, payload: suspend }]],
  });
  expect(events.publish(page.contents, "onPowerEvent", { ...suspend, sequence: 0 }, generation)).toBe(false);
  expect(events.publish(page.contents, "onPowerEvent", suspend, generation + 1)).toBe(false);
  expect(events.publish(page.contents, "onPowerEvent", suspend, undefined)).toBe(false);
});
