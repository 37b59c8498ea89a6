import { execFileSync } from "node:child_process";
import { readFileSync, readlinkSync, rmdirSync, unlinkSync } from "node:fs";
import { dirname, join } from "node:path";
import { setTimeout as sleep } from "node:timers/promises";

const END_DEADLINE_MS = 5000;
const RETRY_MS = 20;

const commandOf = (pid: string): string =>
  process.platform === "linux"
    ? readFileSync(`/proc/${pid}/cmdline`, "utf8")
    : execFileSync("ps", ["-p", pid, "-o", "command="], { encoding: "utf8" });

/** The process of the browser that runs on a profile; one that only has the number of an earlier browser is none. */
export const browserOn = (folder: string): number | null => {
  try {
    const [pid = ""] = /\d+$/.exec(readlinkSync(join(folder, "SingletonLock"))) ?? [];
    return commandOf(pid).includes(`--user-data-dir=${folder}`) ? Number(pid) : null;
  } catch {
    return null;
  }
};

const kill = (pid: number) => {
  try {
    process.kill(pid, "SIGKILL");
  } catch {
    // It has ended just now.
  }
};

/** The socket has a folder among the system's temporary ones, which only a browser that is closed takes away. */
const removeSocket = (folder: string) => {
  try {
    const socket = readlinkSync(join(folder, "SingletonSocket"));
    unlinkSync(join(dirname(socket), "SingletonCookie"));
    unlinkSync(socket);
    rmdirSync(dirname(socket));
  } catch {
    // It has gone already.
  }
};

/**
 * The browser of an application that was killed needs a moment to end by itself. Until then a new one would hand
 * its window over to it and end as well.
 */
export const browserEnded = async (folder: string, patience = END_DEADLINE_MS): Promise<void> => {
  const deadline = performance.now() + patience;
  for (let pid = browserOn(folder); pid !== null; pid = browserOn(folder)) {
    if (performance.now() > deadline) kill(pid);
    await sleep(RETRY_MS);
  }
  removeSocket(folder);
};
