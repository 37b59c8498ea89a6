import { existsSync } from "node:fs";
import { mkdtemp } from "node:fs/promises";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { endOnSignals } from "../workbench/setup/end-on-signals";
import { useOwnTemporaryFolder } from "../workbench/setup/temporary-folder";
import { TRIAL_SETTINGS } from "./try-release/trial-settings";

if (process.getuid?.() !== 0 || !existsSync("/etc/debian_version")) {
  console.error("Trying a release needs root on a Debian: it makes a bare system to install it on.");
  process.exit(1);
}
useOwnTemporaryFolder();
endOnSignals();

// Everything that is imported from here on reads them.
Object.assign(process.env, TRIAL_SETTINGS);
const { tryRelease } = await import("./try-release/try-release");

let code = 0;
try {
  await tryRelease(await mkdtemp(join(tmpdir(), "trial-")));
} catch (error) {
  console.error(error);
  code = 1;
}
process.exit(code);
