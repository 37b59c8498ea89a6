import { mkdtempSync, readFileSync, rmSync, writeFileSync } from "node:fs";
import { tmpdir } from "node:os";
import { join } from "node:path";
import type { Session, WebContents } from "electron";
import { expect, test, vi } from "vitest";
import { createNotificationConsent } from "./notification-consent";
import { installPermissionPolicy } from "./permission-policy";

const URL = "rurove://app/index.html";

const create = (
  ...policy: Parameters<typeof installPermissionPolicy> extends [Session, ...infer Rest] ? Rest : never
) => {
  const handlers = { check: vi.fn(), request: vi.fn() };
  const session = {
    setPermissionCheckHandler: (handler: () => boolean) => handlers.check.mockImplementation(handler),
    setPermissionRequestHandler: (handler: () => void) => handlers.request.mockImplementation(handler),
    setDisplayMediaRequestHandler() {},
  } as unknown as Session;
  installPermissionPolicy(session, ...policy);
  const page = {} as WebContents;
  return {
    check: (permission: string, isMainFrame = true): boolean =>
      handlers.check(page, permission, "", { requestingUrl: URL, isMainFrame }),
    ask: (permission: string, isMainFrame = true) =>
      new Promise<boolean>((resolve) => {
        handlers.request(page, permission, resolve, { requestingUrl: URL, isMainFrame });
      }),
  };
};

test("nothing is granted that the policy does not name", async () => {
  const { check, ask } = create();
  for (const permission of ["clipboard-sanitized-write", "notifications", "media", "geolocation", "midi"]) {
    expect(check(permission)).toBe(false);
    expect(await ask(permission)).toBe(false);
  }
});

test("the main document writes to the clipboard, its frames do not", async () => {
  const { check, ask } = create(undefined, () => true);
  expect(check("clipboard-sanitized-write")).toBe(true);
  expect(await ask("clipboard-sanitized-write", false)).toBe(false);
  expect(
    create(undefined, () => {
      throw new Error("gone");
    }).check("clipboard-sanitized-write"),
  ).toBe(false);
});

test("the first notification counts as consent, which lasts", async () => {
  const folder = mkdtempSync(join(tmpdir(), "consent-"));
  const file = join(folder, "user/notifications.json");
  const page = () =>
    create(undefined, undefined, { admits: () => true, consent: createNotificationConsent(file) });
  const { check, ask } = page();
  expect(check("notifications")).toBe(false);
  expect(await ask("notifications", false)).toBe(false);
  expect(await ask("notifications")).toBe(true);
  expect(check("notifications")).toBe(true);
  expect(readFileSync(file, "utf8")).toBe('{"granted":true}');
  expect(page().check("notifications")).toBe(true);
  writeFileSync(file, '{"granted":"true"}');
  expect(page().check("notifications")).toBe(false);
  rmSync(folder, { recursive: true });
});

test("microphone and screen are the capture policy's to decide", async () => {
  const { check, ask } = create((_contents, permission, callback) => callback(permission === "media"));
  expect(await ask("media")).toBe(true);
  expect(await ask("display-capture")).toBe(false);
  expect(check("media")).toBe(false);
});
