import { cp, mkdir, writeFile } from "node:fs/promises";
import { join } from "node:path";
import { type BuildOptions, build } from "esbuild";
import { productName, version } from "../package.json" with { type: "json" };
import { builtSettings } from "./built-settings";
import { desktopFolder } from "./folders";
import { createShippedPackages } from "./shipped-packages";

const source = join(desktopFolder, "src");

/** By this name Windows knows the installed application, together with its program's. */
export const PACKAGE_NAME = "rurove";

const identity = { name: PACKAGE_NAME, productName, version, type: "commonjs", main: "main/index.js" };

/** Loading the platform starts its browser, so that comes first, and the shell is read meanwhile. */
const MAIN_SCRIPT = `require("electron");
require("./shell");
`;

/** The shell and its bridge layers, as any Electron would load them. */
export const buildShell = async (
  output: string,
  { release = false, shipped = createShippedPackages() } = {},
): Promise<void> => {
  await mkdir(join(output, "main"), { recursive: true });
  const options: BuildOptions = {
    outdir: output,
    bundle: true,
    format: "cjs",
    external: ["electron"],
    define: builtSettings(),
    plugins: [shipped.plugin],
  };
  await Promise.all([
    build({
      ...options,
      entryPoints: { "main/shell": join(source, "main/index.ts") },
      platform: "node",
      target: "node20",
      sourcemap: release ? false : "linked",
    }),
    build({
      ...options,
      entryPoints: {
        "preload/main": join(source, "preload/main.ts"),
        "preload/mini": join(source, "preload/mini.ts"),
      },
      platform: "browser",
      target: "chrome130",
    }),
    cp(join(desktopFolder, "assets"), join(output, "assets"), { recursive: true }),
    writeFile(join(output, "main/index.js"), MAIN_SCRIPT),
  ]);
};

/** Last: whoever still builds into a folder below would read the half-written file. */
export const writeIdentity = (output: string): Promise<void> =>
  writeFile(join(output, "package.json"), JSON.stringify(identity, null, 2));
