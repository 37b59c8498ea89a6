import { cp, mkdir, writeFile } from "node:fs/promises";
import { join } from "node:path";
import { build } from "esbuild";
import { name, productName, version } from "../package.json" with { type: "json" };
import { desktopFolder } from "./folders";

const source = join(desktopFolder, "src");

const identity = { name, productName, version, type: "commonjs", main: "main/index.js" };

/** Loading the platform starts its browser, so that comes first, and the shell is read meanwhile. */
const MAIN_SCRIPT = `require("electron");
require("./shell");
`;

/** The shell and its bridge layers, as any Electron would load them. */
export const buildShell = async (output: string): Promise<void> => {
  await mkdir(join(output, "main"), { recursive: true });
  await Promise.all([
    build({
      entryPoints: { "main/shell": join(source, "main/index.ts") },
      outdir: output,
      bundle: true,
      platform: "node",
      target: "node20",
      format: "cjs",
      external: ["electron"],
      sourcemap: "linked",
    }),
    build({
      entryPoints: {
        "preload/main": join(source, "preload/main.ts"),
        "preload/mini": join(source, "preload/mini.ts"),
      },
      outdir: output,
      bundle: true,
      platform: "browser",
      target: "chrome130",
      format: "cjs",
      external: ["electron"],
    }),
    cp(join(desktopFolder, "assets"), join(output, "assets"), { recursive: true }),
    writeFile(join(output, "main/index.js"), MAIN_SCRIPT),
  ]);
};

/** Last: whoever still builds into a folder below would read the half-written file. */
export const writeIdentity = (output: string): Promise<void> =>
  writeFile(join(output, "package.json"), JSON.stringify(identity, null, 2));
