// The one script that runs before anything is installed, hence plain JavaScript.
import { spawn } from "node:child_process";
import { existsSync, mkdirSync, readFileSync, rmSync, statSync, writeFileSync } from "node:fs";
import { dirname, join } from "node:path";
import { setTimeout as sleep } from "node:timers/promises";
import { fileURLToPath } from "node:url";

const root = join(dirname(fileURLToPath(import.meta.url)), "..");
const windows = process.platform === "win32";

const [major, minor] = process.versions.node.split(".").map(Number);
const isSupported = major > 22 || (major === 22 && minor >= 12) || (major === 20 && minor >= 19);
if (!isSupported) {
  console.error(`RUROVE needs Node.js 20.19, or 22.12 and later; this is ${process.version}.`);
  process.exit(1);
}

/** Null where the system doesn't tell. */
const parentOf = (pid) => {
  try {
    return readFileSync(`/proc/${pid}/stat`, "utf8").split(") ").at(-1).split(" ")[1];
  } catch {
    return null;
  }
};

if (process.env.npm_lifecycle_event) {
  // npm may be gone without having told us. Between us and it there can be a shell, which stays.
  const above = () => `${process.ppid} ${parentOf(process.ppid)}`;
  const npm = above();
  const watch = setInterval(() => {
    if (above() === npm) return;
    clearInterval(watch);
    process.kill(process.pid, "SIGTERM");
  }, 1000).unref();
}

const packagesOf = (lockFile) => {
  try {
    return JSON.parse(readFileSync(join(root, lockFile), "utf8")).packages;
  } catch {
    return {};
  }
};

/** npm keeps its own record of what it installed. It leaves out what is meant for other systems. */
const isInstalled = () => {
  const installed = packagesOf("node_modules/.package-lock.json");
  return Object.entries(packagesOf("package-lock.json")).every(([path, wanted]) => {
    if (path === "") return true;
    const present = installed[path];
    if (!present) return wanted.optional || wanted.peer;
    const isSame = present.version === wanted.version && present.resolved === wanted.resolved;
    return isSame && existsSync(join(root, path));
  });
};

/** Names the process that installs: two at a time, or one that nobody ended, would take each other's files away. */
const notice = join(root, ".run/installing");
const NOTICE_HOLDS_MS = 15 * 60_000;

const isInstalling = () => {
  try {
    process.kill(Number(readFileSync(notice, "utf8")), 0);
    return Date.now() - statSync(notice).mtimeMs < NOTICE_HOLDS_MS;
  } catch {
    return false;
  }
};

const install = async () => {
  console.log("Installing packages …");
  mkdirSync(dirname(notice), { recursive: true, mode: 0o700 });
  // In a group of its own, so that it can be ended with everything that it has started.
  // Without a way to the registry it would say nothing for minutes.
  const patience = ["--fetch-retry-mintimeout=1000", "--fetch-retry-maxtimeout=5000"];
  const npm = spawn(windows ? "npm.cmd" : "npm", ["ci", "--loglevel=error", ...patience], {
    cwd: root,
    stdio: ["ignore", "inherit", "pipe"],
    shell: windows,
    detached: !windows,
  });
  writeFileSync(notice, String(npm.pid));
  let report = "";
  npm.stderr.on("data", (text) => {
    report += text;
  });
  let isEnded = false;
  const end = () => {
    isEnded = true;
    if (windows) npm.kill();
    // Asked to end, npm would first spend a minute on taking back what it did; the next start begins anew anyway.
    else process.kill(-npm.pid, "SIGKILL");
  };
  for (const signal of ["SIGINT", "SIGTERM", "SIGHUP"]) process.on(signal, end);
  const code = await new Promise((resolve) => npm.on("close", resolve).on("error", () => resolve(1)));
  rmSync(notice, { force: true });
  if (isEnded) process.exit(code ?? 1);
  if (code !== 0) {
    const [, unreachable] = /request to (.*)/.exec(report) ?? [];
    console.error(
      unreachable
        ? `The packages can't be fetched; they need a way to npm's registry. It failed at ${unreachable}`
        : `${report}The packages could not be installed.`,
    );
    process.exit(code ?? 1);
  }
  for (const signal of ["SIGINT", "SIGTERM", "SIGHUP"]) process.off(signal, end);
};

if (!isInstalled()) {
  if (isInstalling()) console.log("Waiting for another command that installs the packages …");
  while (isInstalling()) await sleep(200);
  if (!isInstalled()) await install();
}

const [command] = process.argv.splice(2, 1);
if (command) {
  await import("tsx");
  await import(`./${command}.ts`);
}
