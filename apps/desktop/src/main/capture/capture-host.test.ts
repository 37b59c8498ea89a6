import { expect, test } from "vitest";
import { isSupportedCaptureHost } from "./capture-host";

test.each([
  ["win32", "x64", "10.0.22000", true],
  ["win32", "x64", "10.0.19045", false],
  ["win32", "arm64", "10.0.26100", false],
  ["darwin", "arm64", "14.2.1", true],
  ["darwin", "x64", "15", true],
  ["darwin", "arm64", "14.1", false],
  ["darwin", "arm64", "14", false],
  ["darwin", "arm64", "", false],
  ["linux", "x64", "6.1.0-18-amd64", true],
  ["linux", "arm64", "6.1.0", false],
  ["freebsd", "x64", "14.2", false],
] as const)("%s on %s, version %s: %s", (platform, arch, version, supported) => {
  expect(isSupportedCaptureHost({ platform, arch, version })).toBe(supported);
});
