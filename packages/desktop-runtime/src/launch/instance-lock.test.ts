import { mkdtempSync, readdirSync, rmSync, symlinkSync } from "node:fs";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { takeInstanceLock } from "./instance-lock";

let folder: string;
beforeEach(() => {
  folder = mkdtempSync(join(tmpdir(), "lock-"));
});
afterEach(() => rmSync(folder, { recursive: true }));

test("a second start finds the folder taken and can tell the first", async () => {
  const first = takeInstanceLock(folder);
  const heard = vi.fn();
  first.listen(heard);
  const second = takeInstanceLock(folder);
  expect([first.owned, second.owned]).toEqual([true, false]);
  const message = { argv: ["node", "rurove-app://signed-in"], workingDirectory: "/" };
  await second.notify(message);
  expect(heard).toHaveBeenCalledExactlyOnceWith(message);
  first.release();
  expect(readdirSync(folder)).toEqual([]);
});

test.each([
  ["a process that is gone", "999999999-1"],
  ["another process that got the same number", `${process.pid}-1`],
])("a lock left by %s does not count", (_, owner) => {
  symlinkSync(owner, join(folder, "instance.lock"));
  const lock = takeInstanceLock(folder);
  expect(lock.owned).toBe(true);
  lock.release();
});
