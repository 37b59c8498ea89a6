import { readFileSync } from "node:fs";
import { dirname, join } from "node:path";

export interface Manifest {
  readonly name: string;
  readonly version: string;
  /** The application's root folder. */
  readonly folder: string;
}

const read = (folder: string): Manifest | null => {
  try {
    const {
      name,
      productName = name,
      version = "",
    } = JSON.parse(readFileSync(join(folder, "package.json"), "utf8"));
    return typeof productName === "string" ? { name: productName, version, folder } : null;
  } catch {
    return null;
  }
};

/** The nearest package.json at or above the application's main script says what it is called. */
export const readManifest = (script: string): Manifest => {
  for (let folder = script; ; folder = dirname(folder)) {
    const manifest = read(folder);
    if (manifest) return manifest;
    if (folder === dirname(folder)) return { name: "application", version: "", folder: dirname(script) };
  }
};
