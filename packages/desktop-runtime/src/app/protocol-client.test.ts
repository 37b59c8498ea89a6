import { existsSync, mkdirSync, mkdtempSync, writeFileSync } from "node:fs";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { afterEach, expect, test, vi } from "vitest";
import { registerProtocolClient } from "./protocol-client";

afterEach(() => {
  vi.unstubAllEnvs();
});

test.each([
  ["has told the system which links are for it", "x-scheme-handler/example;", false],
  ["has not", "x-scheme-handler/other;", true],
])("a package that %s", (_, types, expected) => {
  const [system, user] = ["system-", "user-"].map((name) => mkdtempSync(join(tmpdir(), name))) as [
    string,
    string,
  ];
  vi.stubEnv("XDG_DATA_DIRS", `/nowhere:${system}`);
  vi.stubEnv("XDG_DATA_HOME", user);
  vi.stubEnv("PATH", "");
  mkdirSync(join(system, "applications"));
  writeFileSync(join(system, "applications/program.desktop"), `[Desktop Entry]\nMimeType=${types}\n`);
  expect(registerProtocolClient("example", { name: "Example", executable: "/usr/bin/program" })).toBe(true);
  // What the member's own folder gets stays there when the package goes.
  expect(existsSync(join(user, "applications/example.desktop"))).toBe(expected);
});
