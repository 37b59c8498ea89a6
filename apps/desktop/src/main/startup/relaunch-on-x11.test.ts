import type { App } from "electron";
import { expect, test, vi } from "vitest";
import { relaunchOnX11 } from "./relaunch-on-x11";

test.each([
  ["Wayland by the platform's own choice", {}, true],
  ["Wayland by the user's choice", { argv: ["rurove", "--ozone-platform=wayland"] }, false],
  ["X11 already", { chosen: "x11" }, false],
  ["no X11 to go to", { env: {} }, false],
  ["another system", { platform: "darwin" as const }, false],
])("%s", (_, change, again) => {
  const given = {
    argv: ["rurove", "--flag"],
    chosen: "wayland",
    env: { DISPLAY: ":0" },
    platform: "linux" as const,
    ...change,
  };
  const app = { relaunch: vi.fn(), exit: vi.fn(), commandLine: { getSwitchValue: () => given.chosen } };
  expect(relaunchOnX11(app as unknown as App, given.argv, given.platform, given.env)).toBe(again);
  expect(app.relaunch.mock.calls).toEqual(again ? [[{ args: ["--flag", "--ozone-platform=x11"] }]] : []);
});
