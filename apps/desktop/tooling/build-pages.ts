import { existsSync } from "node:fs";
import { cp, mkdir, readFile, writeFile } from "node:fs/promises";
import { join } from "node:path";
import { helpData } from "@rurove/web/help-articles/build/help-data-plugin.ts";
import { type BuildOptions, build, type Plugin } from "esbuild";
import { mainDocument, miniDocument } from "../src/documents/page-documents";
import { buildStyles } from "./build-styles";
import { builtSettings } from "./built-settings";
import { desktopFolder, repositoryFolder, webFolder } from "./folders";
import { writeManifest } from "./integrity-manifest";
import { reactExports } from "./react-exports";
import { createShippedPackages } from "./shipped-packages";

export const scriptOptions = (folder: string, release: boolean, plugins: Plugin[] = []): BuildOptions => ({
  absWorkingDir: folder,
  outdir: folder,
  bundle: true,
  platform: "browser",
  target: "chrome130",
  jsx: "automatic",
  minify: true,
  legalComments: "none",
  // Escaped, every Japanese character would take six bytes.
  charset: "utf8",
  define: {
    ...builtSettings(),
    "process.env.NODE_ENV": '"production"',
    "process.env.KIT_PAGE": String(!release),
  },
  plugins: [reactExports, ...plugins],
});

/** The texts of each language become one script that needs no other: the page asks for it before all else. */
export const buildTexts = (options: BuildOptions): Plugin => ({
  name: "texts",
  setup({ onResolve, resolve }) {
    onResolve({ filter: /^\.\/main-window\// }, async ({ kind, path, resolveDir }) => {
      if (kind !== "dynamic-import") return;
      const source = await resolve(path, { kind: "import-statement", resolveDir });
      const { metafile } = await build({
        ...options,
        entryPoints: [source.path],
        entryNames: "scripts/[name]-[hash]",
        format: "esm",
        metafile: true,
      });
      return { path: `/${Object.keys(metafile?.outputs ?? {})[0]}`, external: true };
    });
  },
});

/**
 * The main window's page begins with the code that every page needs, and reads the rest later. Answers with the scripts
 * that it begins with, beside its own.
 */
const buildMainScripts = async (options: BuildOptions): Promise<string[]> => {
  const { metafile } = await build({
    ...options,
    entryPoints: { app: join(webFolder, "start/main.tsx") },
    format: "esm",
    splitting: true,
    chunkNames: "scripts/[name]-[hash]",
    metafile: true,
    plugins: [...(options.plugins ?? []), buildTexts(options), helpData],
  });
  const outputs = metafile?.outputs ?? {};
  const first = new Set(["app.js"]);
  // What is added on the way is visited, too.
  for (const script of first)
    for (const { kind, path } of outputs[script]?.imports ?? [])
      if (kind === "import-statement") first.add(path);
  first.delete("app.js");
  return [...first];
};

const buildOtherScripts = (options: BuildOptions) =>
  build({
    ...options,
    entryPoints: {
      mini: join(repositoryFolder, "mini-page/main.tsx"),
      "pcm-worklet": join(webFolder, "recording-engine/pcm/worker.ts"),
    },
    format: "iife",
  });

const copyImages = async (folder: string): Promise<void> => {
  const images = join(webFolder, "images");
  if (existsSync(images)) await cp(images, join(folder, "images"), { recursive: true });
};

const writeDocuments = async (folder: string, firstScripts: string[]): Promise<void> => {
  const launchStyle = await readFile(join(desktopFolder, "src/documents/launch.css"), "utf8");
  await writeFile(join(folder, "index.html"), mainDocument(launchStyle, firstScripts));
  await writeFile(join(folder, "mini.html"), miniDocument());
};

/** The packaged pages with everything they load, and the manifest that the shell checks them against. */
export const buildPages = async (
  output: string,
  { release = false, shipped = createShippedPackages() } = {},
): Promise<void> => {
  const folder = join(output, "pages");
  await mkdir(folder, { recursive: true });
  const options = scriptOptions(folder, release, [shipped.plugin]);
  await Promise.all([
    buildMainScripts(options).then((firstScripts) => writeDocuments(folder, firstScripts)),
    buildOtherScripts(options),
    buildStyles(folder, shipped),
    copyImages(folder),
  ]);
  await writeManifest(folder);
};
