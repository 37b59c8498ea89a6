import { spawn } from "node:child_process";
import { once } from "node:events";
import { mkdtempSync, readdirSync, readFileSync, rmSync, symlinkSync } from "node:fs";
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

test("nor does one of a process that has ended without anybody taking note", async () => {
  // The shell would take note itself, so the process may end only when another program stands in the shell's place.
  const careless = spawn("sh", ["-c", "exec 3<&0; cat <&3 & echo $!; exec sleep 1000 3<&-"]);
  const [pid] = await once(careless.stdout, "data");
  const name = () => readFileSync(`/proc/${careless.pid}/comm`, "utf8").trim();
  await expect.poll(name).toBe("sleep");
  careless.stdin.end();
  const stat = () => readFileSync(`/proc/${Number(pid)}/stat`, "utf8").split(" ");
  await expect.poll(() => stat()[2]).toBe("Z");
  symlinkSync(`${Number(pid)}-${stat()[21]}`, join(folder, "instance.lock"));
  const lock = takeInstanceLock(folder);
  expect(lock.owned).toBe(true);
  lock.release();
  careless.kill();
});
