import { existsSync } from "node:fs";
import { mkdtemp } from "node:fs/promises";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { endOnSignals } from "../workbench/setup/end-on-signals";
import { useOwnTemporaryFolder } from "../workbench/setup/temporary-folder";
import { ensureTools } from "../workbench/setup/tools";
import { TRIAL_SETTINGS } from "./try-release/trial-settings";

/** Has the oldest browser. */
const OLDEST = "bookworm";
/** Debian's own names for its archives. */
const SYSTEMS = [OLDEST, "bookworm-security", "trixie", "trixie-security"];

if (process.getuid?.() !== 0 || !existsSync("/etc/debian_version")) {
  console.error("Trying a release needs root on a Debian: it makes a bare system to install it on.");
  process.exit(1);
}
const [archive = OLDEST] = process.argv.slice(2);
if (!SYSTEMS.includes(archive)) {
  console.error(`A release can be tried on ${SYSTEMS.join(", ")}, not on ${archive}.`);
  process.exit(1);
}
useOwnTemporaryFolder();
endOnSignals();
ensureTools("bareSystem", "display", "sound");

// Everything that is imported from here on reads them.
Object.assign(process.env, TRIAL_SETTINGS);
const { tryRelease } = await import("./try-release/try-release");

let code = 0;
try {
  await tryRelease(await mkdtemp(join(tmpdir(), "trial-")), archive);
} catch (error) {
  console.error(error);
  code = 1;
}
process.exit(code);
