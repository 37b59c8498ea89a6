// The one script that runs before anything is installed, hence plain JavaScript.
import { spawnSync } from "node:child_process";
import { readFileSync } from "node:fs";
import { dirname, join } from "node:path";
import { fileURLToPath } from "node:url";

const root = join(dirname(fileURLToPath(import.meta.url)), "..");
const [command, ...args] = process.argv.slice(2);

const [major, minor] = process.versions.node.split(".").map(Number);
if (major < 20 || (major === 20 && minor < 19)) {
  console.error(`RUROVE needs Node.js 20.19 or later; this is ${process.version}.`);
  process.exit(1);
}

const packagesOf = (lockFile) => {
  try {
    return JSON.parse(readFileSync(join(root, lockFile), "utf8")).packages;
  } catch {
    return {};
  }
};

/** npm keeps its own record of what it installed; a package that it lacks or has in another version is stale. */
const installed = packagesOf("node_modules/.package-lock.json");
const stale = Object.entries(packagesOf("package-lock.json")).some(
  ([path, wanted]) =>
    path.startsWith("node_modules/") &&
    !wanted.optional &&
    !wanted.peer &&
    installed[path]?.version !== wanted.version,
);
if (stale) {
  console.log("Installing packages …");
  const windows = process.platform === "win32";
  const install = spawnSync(windows ? "npm.cmd" : "npm", ["ci", "--loglevel=error"], {
    cwd: root,
    stdio: "inherit",
    shell: windows,
  });
  if (install.status !== 0) process.exit(install.status ?? 1);
}

const run = spawnSync(process.execPath, ["--import", "tsx", join(root, `scripts/${command}.ts`), ...args], {
  cwd: root,
  stdio: "inherit",
});
process.exit(run.status ?? 1);
