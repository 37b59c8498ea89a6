import { spawnSync } from "node:child_process";
import { mkdtempSync, rmSync, symlinkSync, writeFileSync } from "node:fs";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { afterEach, beforeEach, expect, test } from "vitest";
import { OLDEST_BROWSER } from "../../packages/desktop-runtime/src/launch/oldest-browser";

let folder: string;
beforeEach(() => {
  folder = mkdtempSync(join(tmpdir(), "tools-"));
  symlinkSync("/usr/bin/which", join(folder, "which"));
});
afterEach(() => rmSync(folder, { recursive: true }));

const addProgram = (name: string, script: string): string => {
  const program = join(folder, name);
  writeFileSync(program, `#!/bin/sh\n${script}\n`, { mode: 0o755 });
  return program;
};

/** As a command would, on a system that has only the programs of this test. */
const start = (env: NodeJS.ProcessEnv) => {
  const command = `import { ensureTools } from "./tools"; ensureTools("browser", "sound"); console.log("goes on");`;
  const { status, stderr, stdout } = spawnSync(
    process.execPath,
    ["--import", "tsx", "--input-type=module", "--eval", command],
    { cwd: import.meta.dirname, env: { PATH: folder, ...env }, encoding: "utf8" },
  );
  return { status, stderr, goesOn: stdout.includes("goes on") };
};

test("all that is missing is said in one sentence, with one command to type", () => {
  const RUROVE_BROWSER = addProgram("browser", `echo Chromium ${OLDEST_BROWSER}.0.7871.100`);
  // What it would install can't be had.
  addProgram("apt-get", "exit 1");
  const { status, stderr, goesOn } = start({ RUROVE_BROWSER });
  expect(stderr).toBe(
    "RUROVE needs a sound server and a virtual display. Install with:  sudo apt-get install -y " +
      "pulseaudio pulseaudio-utils xvfb openbox xdotool imagemagick fonts-noto-cjk\n",
  );
  expect([status, goesOn]).toEqual([1, false]);
});

test("a browser that is too old ends a command, whatever could be installed", () => {
  const version = `${OLDEST_BROWSER - 1}.0.0.0`;
  const RUROVE_BROWSER = addProgram("browser", `echo Chromium ${version}`);
  for (const name of ["apt-get", "Xvfb", "openbox", "xdotool", "pactl"]) addProgram(name, "exit 0");
  const { status, stderr, goesOn } = start({ RUROVE_BROWSER });
  expect(stderr).toBe(
    `RUROVE needs Chromium, Chrome or Edge ${OLDEST_BROWSER} or later (${RUROVE_BROWSER} is ${version}).\n`,
  );
  expect([status, goesOn]).toEqual([1, false]);
});
