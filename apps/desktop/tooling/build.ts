import { writeFile } from "node:fs/promises";
import { join, relative, resolve } from "node:path";
import { parseArgs } from "node:util";
import { buildRuntime } from "@rurove/desktop-runtime/build-runtime";
import { buildGuestPage } from "./build-guest-page";
import { buildHelpPages } from "./build-help-pages";
import { buildPages } from "./build-pages";
import { buildShell, writeIdentity } from "./build-shell";
import { buildStatusPages } from "./build-status-pages";
import { EMBEDDED_CONFIG } from "./embedded-config";
import { desktopFolder } from "./folders";
import { replaceFolder } from "./replace-folder";

/**
 * Builds the whole application into apps/desktop/dist, or into the folder named on the command line. With
 * --release it is bound to the service that the settings name; otherwise the environment says where it belongs.
 */
const { positionals, values } = parseArgs({
  allowPositionals: true,
  options: { release: { type: "boolean" } },
});
const output = resolve(positionals[0] ?? join(desktopFolder, "dist"));
const started = performance.now();

if (!values.release) await buildHelpPages();
await replaceFolder(output, async (folder) => {
  await Promise.all([
    buildShell(folder),
    buildRuntime(join(folder, "node_modules")),
    buildPages(folder, values),
    buildStatusPages(folder),
  ]);
  await writeIdentity(folder);
  if (values.release) {
    await writeFile(join(folder, "main/desktop-config.json"), JSON.stringify(EMBEDDED_CONFIG, null, 2));
  }
});

if (!values.release) await buildGuestPage(output);

const seconds = ((performance.now() - started) / 1000).toFixed(1);
console.log(`Built ${relative(process.cwd(), output)} in ${seconds} s`);
