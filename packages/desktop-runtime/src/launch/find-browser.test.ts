import { beforeEach, expect, test, vi } from "vitest";
import { findBrowser } from "./find-browser";
import { OLDEST_BROWSER } from "./oldest-browser";

/** With what they say of themselves. */
const installed = vi.hoisted(() => new Map<string, string>());
vi.mock("node:fs", () => ({
  constants: {},
  existsSync: (path: string) => installed.has(path),
  accessSync() {},
}));
vi.mock("node:child_process", () => ({
  spawnSync: (path: string) => ({ stdout: installed.get(path) }),
}));
beforeEach(() => installed.clear());

const find = () => findBrowser("linux", { PATH: "/snap/bin:/usr/bin" });

test("a browser in a snap is only taken where there is no other", () => {
  expect(find()).toBeNull();
  installed.set("/snap/bin/chromium", `Chromium ${OLDEST_BROWSER}.0.7871.100 snap`);
  expect(find()).toBe("/snap/bin/chromium");
  installed
    .set("/usr/bin/chromium-browser", "")
    .set("/usr/bin/google-chrome", `Google Chrome ${OLDEST_BROWSER}.0.7871.100`);
  expect(find()).toBe("/usr/bin/google-chrome");
});

test("one that is too old is only taken where no other is newer", () => {
  installed.set("/usr/lib/chromium/chromium", `Chromium ${OLDEST_BROWSER - 1}.0.7800.12 built on Debian`);
  installed.set("/usr/bin/google-chrome", "Google Chrome 99.0.4844.51");
  expect(find()).toBe("/usr/lib/chromium/chromium");
  installed.set("/usr/bin/microsoft-edge", `Microsoft Edge ${OLDEST_BROWSER}.0.3600.10`);
  expect(find()).toBe("/usr/bin/microsoft-edge");
});
