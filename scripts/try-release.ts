import { existsSync, readdirSync } from "node:fs";
import { mkdtemp } from "node:fs/promises";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { endOnSignals } from "../workbench/setup/end-on-signals";
import { useOwnTemporaryFolder } from "../workbench/setup/temporary-folder";
import { ensureTools } from "../workbench/setup/tools";
import { TRIAL_SETTINGS } from "./try-release/trial-settings";

/** Debian's own names for its archives. Those without corrections have the oldest browsers. */
const SYSTEMS = ["bookworm", "bookworm-security", "trixie", "trixie-security"];
const USUAL = ["bookworm", "trixie"];

if (process.getuid?.() !== 0 || !existsSync("/etc/debian_version")) {
  console.error("Trying a release needs root on a Debian: it makes a bare system to install it on.");
  process.exit(1);
}
const named = process.argv.slice(2);
const unknown = named.filter((name) => !SYSTEMS.includes(name));
if (unknown.length > 0) {
  console.error(`A release can be tried on ${SYSTEMS.join(", ")}, not on ${unknown.join(", ")}.`);
  process.exit(1);
}
useOwnTemporaryFolder();
endOnSignals();
ensureTools("bareSystem", "display", "sound");

// Everything that is imported from here on reads them.
Object.assign(process.env, TRIAL_SETTINGS);
const { makeRelease } = await import("../apps/desktop/packaging/make-release");
const { tryRelease } = await import("./try-release/try-release");

let code = 0;
try {
  const folder = await mkdtemp(join(tmpdir(), "release-"));
  const release = await makeRelease({ ...process.env, RUROVE_PUBLISH: folder });
  const file = join(release, readdirSync(release)[0] ?? "");
  for (const archive of named.length > 0 ? named : USUAL) {
    console.log(`\n${archive}`);
    await tryRelease(file, await mkdtemp(join(tmpdir(), "trial-")), archive);
  }
} catch (error) {
  console.error(error);
  code = 1;
}
process.exit(code);
