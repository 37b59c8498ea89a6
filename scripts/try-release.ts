import { mkdtemp, rm } from "node:fs/promises";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { TRIAL_SETTINGS } from "./try-release/trial-settings";

// Everything that is imported from here on reads them.
Object.assign(process.env, TRIAL_SETTINGS);
const { tryRelease } = await import("./try-release/try-release");

const folder = await mkdtemp(join(tmpdir(), "rurove-trial-"));
let code = 0;
try {
  await tryRelease(folder);
} catch (error) {
  console.error(error);
  code = 1;
}
await rm(folder, { recursive: true, force: true });
process.exit(code);
