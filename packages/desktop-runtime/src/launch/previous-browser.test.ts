import { spawn } from "node:child_process";
import { once } from "node:events";
import {
  existsSync,
  mkdirSync,
  mkdtempSync,
  readFileSync,
  rmSync,
  symlinkSync,
  writeFileSync,
} from "node:fs";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { afterEach, beforeEach, expect, test } from "vitest";
import { browserEnded } from "./previous-browser";

let folder: string;
beforeEach(() => {
  folder = mkdtempSync(join(tmpdir(), "browser-"));
});
afterEach(() => rmSync(folder, { recursive: true }));

/** A process that has ended has no command any more, also when nobody has taken note of its end. */
const isRunning = (pid?: number) => {
  try {
    return readFileSync(`/proc/${pid}/cmdline`, "utf8") !== "";
  } catch {
    return false;
  }
};

test.each([
  ["ends by itself", 300, 10_000],
  ["does not end", 60_000, 300],
])("a start waits for the browser of a killed application that %s", async (_, lifetime, patience) => {
  const script = `setTimeout(() => {}, ${lifetime})`;
  const browser = spawn(process.execPath, ["-e", script, "--", `--user-data-dir=${folder}`]);
  await once(browser, "spawn");
  symlinkSync(`host-${browser.pid}`, join(folder, "SingletonLock"));
  const ended = once(browser, "exit");
  await browserEnded(folder, patience);
  expect(isRunning(browser.pid)).toBe(false);
  await ended;
});

test("a lock left behind holds nobody up, whoever has its number now, and its socket goes", async () => {
  symlinkSync(`host-${process.pid}`, join(folder, "SingletonLock"));
  const place = join(folder, "temporary");
  mkdirSync(place);
  for (const name of ["SingletonSocket", "SingletonCookie"]) writeFileSync(join(place, name), "");
  symlinkSync(join(place, "SingletonSocket"), join(folder, "SingletonSocket"));
  await browserEnded(folder, 0);
  expect(existsSync(place)).toBe(false);
});
