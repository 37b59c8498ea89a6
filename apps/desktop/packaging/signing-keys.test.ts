import { expect, test } from "vitest";
import { signingKeys } from "./signing-keys";

const MAC = { RUROVE_MAC_IDENTITY: "Developer ID Application: Example", RUROVE_MAC_NOTARY: "example" };

test.each([
  ["darwin", MAC, true],
  ["darwin", { RUROVE_MAC_IDENTITY: MAC.RUROVE_MAC_IDENTITY }, false],
  ["win32", { WINDOWS_CERTIFICATE_FILE: "example.pfx" }, true],
  ["win32", MAC, false],
  ["linux", {}, true],
] as const)("a release for %s with the keys %o: %s", (platform, env, isMade) => {
  const make = (channel: "stable" | "development") => () => signingKeys(channel, env, platform);
  if (isMade) expect(make("stable")).not.toThrow();
  else expect(make("stable")).toThrow("set ");
  expect(make("development")).not.toThrow();
});
