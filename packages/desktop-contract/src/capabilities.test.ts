import { expect, test } from "vitest";
import { isDesktopCapabilities } from "./capabilities";

test("only Windows has a microphone switch", () => {
  const capabilities = {
    platform: "win32",
    systemAudio: "available",
    miniWindow: true,
    signIn: "available",
    connector: "available",
    lifecycle: "available",
  };
  expect(isDesktopCapabilities(capabilities)).toBe(true);
  expect(isDesktopCapabilities({ ...capabilities, windowsMicSwitch: "app" })).toBe(true);
  expect(isDesktopCapabilities({ ...capabilities, platform: "linux", windowsMicSwitch: "app" })).toBe(false);
});
