import { writeFile } from "node:fs/promises";
import { join } from "node:path";
import { buildRuntime } from "@rurove/desktop-runtime/build-runtime";
import { buildPages } from "./build-pages";
import { buildShell, writeIdentity } from "./build-shell";
import { buildStatusPages } from "./build-status-pages";
import { EMBEDDED_CONFIG } from "./embedded-config";
import { replaceFolder } from "./replace-folder";
import { createShippedPackages } from "./shipped-packages";
import { writeLicences } from "./write-licences";

export interface ApplicationBuild {
  /** Bound to the service that the settings name; otherwise the environment says where it belongs. */
  readonly release?: boolean;
  /** With the runtime that stands in for the platform where that isn't installed. */
  readonly withRuntime?: boolean;
}

export const buildApplication = (
  output: string,
  { release = false, withRuntime = true }: ApplicationBuild = {},
): Promise<void> =>
  replaceFolder(output, async (folder) => {
    const shipped = createShippedPackages();
    const options = { release, shipped };
    await Promise.all([
      buildShell(folder, options),
      withRuntime && buildRuntime(join(folder, "node_modules"), { release, plugins: [shipped.plugin] }),
      buildPages(folder, options),
      buildStatusPages(folder),
    ]);
    await writeIdentity(folder);
    if (!release) return;
    await writeFile(join(folder, "main/desktop-config.json"), JSON.stringify(EMBEDDED_CONFIG, null, 2));
    await writeLicences(folder, shipped.folders);
  });
