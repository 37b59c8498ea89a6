import { mkdtempSync, readFileSync, rmSync, writeFileSync } from "node:fs";
import { tmpdir } from "node:os";
import { join } from "node:path";
import type { Session, WebContents } from "electron";
import { expect, test, vi } from "vitest";
import { createNotificationConsent } from "./notification-consent";
import { installPermissionPolicy, type PermissionPolicy } from "./permission-policy";

const URL = "rurove://app/index.html";

const create = (policy: Partial<PermissionPolicy> = {}) => {
  const handlers = { check: vi.fn(), request: vi.fn() };
  const session = {
    setPermissionCheckHandler: (handler: () => boolean) => handlers.check.mockImplementation(handler),
    setPermissionRequestHandler: (handler: () => void) => handlers.request.mockImplementation(handler),
  } as unknown as Session;
  installPermissionPolicy(session, {
    admits: () => true,
    notifications: { granted: () => true, grant() {} },
    microphoneAllowed: () => true,
    ...policy,
  });
  const page = {} as WebContents;
  return {
    check: (permission: string, details = {}): boolean =>
      handlers.check(page, permission, "", { requestingUrl: URL, isMainFrame: true, ...details }),
    ask: (permission: string, details = {}) =>
      new Promise<boolean>((resolve) => {
        handlers.request(page, permission, resolve, { requestingUrl: URL, isMainFrame: true, ...details });
      }),
  };
};

const MICROPHONE = { mediaTypes: ["audio"] };

test.each([
  ["clipboard-sanitized-write", {}, true],
  ["notifications", {}, true],
  ["media", MICROPHONE, true],
  ["media", { mediaTypes: ["video"] }, false],
  ["media", { mediaTypes: ["audio", "video"] }, false],
  ["display-capture", {}, true],
  ["geolocation", {}, false],
  ["midi", {}, false],
])("%s with %o", async (permission, details, granted) => {
  expect(await create().ask(permission, details)).toBe(granted);
  // Neither a frame inside the page nor any other page gets anything.
  expect(await create().ask(permission, { ...details, isMainFrame: false })).toBe(false);
  const gone = () => {
    throw new Error("The frame is gone");
  };
  expect(await create({ admits: gone }).ask(permission, details)).toBe(false);
});

test("the page reads the microphones' names, and the system's switch overrules both", async () => {
  const { check } = create();
  expect(check("media", { mediaType: "audio" })).toBe(true);
  expect(check("media", { mediaType: "video" })).toBe(false);
  expect(create({ admits: () => false }).check("media", { mediaType: "audio" })).toBe(false);
  const switchedOff = create({ microphoneAllowed: () => false });
  expect(switchedOff.check("media", { mediaType: "audio" })).toBe(false);
  expect(await switchedOff.ask("media", MICROPHONE)).toBe(false);
});

test("the first notification counts as consent, which lasts", async () => {
  const folder = mkdtempSync(join(tmpdir(), "consent-"));
  const user = join(folder, "user");
  const file = join(user, "notifications.json");
  const page = () => create({ notifications: createNotificationConsent(user) });
  const { check, ask } = page();
  expect(check("notifications")).toBe(false);
  expect(await ask("notifications", { isMainFrame: false })).toBe(false);
  expect(check("notifications")).toBe(false);
  expect(await ask("notifications")).toBe(true);
  expect(check("notifications")).toBe(true);
  expect(readFileSync(file, "utf8")).toBe('{"granted":true}');
  expect(page().check("notifications")).toBe(true);
  writeFileSync(file, '{"granted":"true"}');
  expect(page().check("notifications")).toBe(false);
  rmSync(folder, { recursive: true });
});
