import { spawn } from "node:child_process";
import { once } from "node:events";
import { mkdtempSync, rmSync, symlinkSync } from "node:fs";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { setTimeout as sleep } from "node:timers/promises";
import { afterEach, beforeEach, expect, test } from "vitest";
import { browserEnded } from "./previous-browser";

let folder: string;
beforeEach(() => {
  folder = mkdtempSync(join(tmpdir(), "browser-"));
});
afterEach(() => rmSync(folder, { recursive: true }));

test.each([
  ["ends by itself", 300, 10_000],
  ["does not end", 60_000, 300],
])("a start waits for the browser of a killed application that %s", async (_, lifetime, patience) => {
  const script = `setTimeout(() => {}, ${lifetime})`;
  const browser = spawn(process.execPath, ["-e", script, "--", `--user-data-dir=${folder}`]);
  await once(browser, "spawn");
  symlinkSync(`host-${browser.pid}`, join(folder, "SingletonLock"));
  const started = browserEnded(folder, patience).then(() => sleep(100, "too early"));
  expect(await Promise.race([once(browser, "exit").then(() => "in time"), started])).toBe("in time");
});

test("a lock left behind holds nobody up, whoever has its number now", async () => {
  symlinkSync(`host-${process.pid}`, join(folder, "SingletonLock"));
  await browserEnded(folder, 0);
});
