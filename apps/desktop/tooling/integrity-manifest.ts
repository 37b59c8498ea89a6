import { readdir, readFile, writeFile } from "node:fs/promises";
import { join, relative, sep } from "node:path";
import {
  digestOf,
  LOCAL_BUNDLE_ASSETS,
  LOCAL_BUNDLE_MANIFEST,
  LOCAL_STATIC_FILE,
} from "../src/main/pages/local-bundle";

const filesBelow = async (folder: string): Promise<string[]> =>
  (await readdir(folder, { recursive: true, withFileTypes: true }))
    .filter((entry) => entry.isFile())
    .map((entry) => relative(folder, join(entry.parentPath, entry.name)).split(sep).join("/"))
    .sort();

/** Pins every file of the bundle. One that the shell would not serve ends the build instead of a page. */
export const writeManifest = async (folder: string): Promise<void> => {
  const files = await filesBelow(folder);
  const statics = files.filter((file) => !LOCAL_BUNDLE_ASSETS.includes(file));
  const stray = statics.find((file) => !LOCAL_STATIC_FILE.test(file));
  if (stray) throw new Error(`The pages cannot load a file of this name: ${stray}`);
  const digests = async (names: readonly string[]): Promise<Record<string, string>> =>
    Object.fromEntries(
      await Promise.all(names.map(async (name) => [name, digestOf(await readFile(join(folder, name)))])),
    );
  const manifest = { version: 1, hashes: await digests(LOCAL_BUNDLE_ASSETS), static: await digests(statics) };
  await writeFile(join(folder, LOCAL_BUNDLE_MANIFEST), `${JSON.stringify(manifest, null, 2)}\n`);
};
