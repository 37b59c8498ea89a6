import { expect, test, vi } from "vitest";
import { findBrowser } from "./find-browser";

const installed = vi.hoisted(() => new Set<string>());
vi.mock("node:fs", () => ({
  constants: {},
  accessSync(path: string) {
    if (!installed.has(path)) throw new Error("ENOENT");
  },
}));

test("a browser in a snap is only taken where there is no other", () => {
  const find = () => findBrowser("linux", { PATH: "/snap/bin:/usr/bin" });
  expect(find()).toBeNull();
  installed.add("/snap/bin/chromium");
  expect(find()).toBe("/snap/bin/chromium");
  installed.add("/usr/bin/chromium-browser").add("/usr/bin/google-chrome");
  expect(find()).toBe("/usr/bin/google-chrome");
});
