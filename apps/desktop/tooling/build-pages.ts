import { existsSync } from "node:fs";
import { cp, mkdir, readFile, writeFile } from "node:fs/promises";
import { join } from "node:path";
import { type BuildOptions, build, type Plugin } from "esbuild";
import { mainDocument, miniDocument } from "../src/documents/page-documents";
import { buildStyles } from "./build-styles";
import { desktopFolder, repositoryFolder, webFolder } from "./folders";
import { writeManifest } from "./integrity-manifest";

const scriptOptions = (folder: string, release: boolean): BuildOptions => ({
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
  define: { "process.env.NODE_ENV": '"production"', "process.env.KIT_PAGE": String(!release) },
});

/**
 * What the sources load with `import()` becomes a script of its own. It shares nothing with the page, which so still
 * begins with a single script: this is for texts and other data, not for components.
 */
const buildLaterScripts = (options: BuildOptions): Plugin => ({
  name: "later-scripts",
  setup({ onResolve, resolve }) {
    onResolve({ filter: /^\./ }, async ({ kind, path, resolveDir }) => {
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

const buildPageScripts = (folder: string, release: boolean): Promise<unknown> => {
  const options = scriptOptions(folder, release);
  return build({
    ...options,
    entryPoints: {
      app: join(webFolder, "start/main.tsx"),
      mini: join(repositoryFolder, "mini-page/main.tsx"),
      "pcm-worklet": join(webFolder, "recording-engine/pcm/worker.ts"),
    },
    format: "iife",
    plugins: [buildLaterScripts(options)],
  });
};

const copyImages = async (folder: string): Promise<void> => {
  const images = join(webFolder, "images");
  if (existsSync(images)) await cp(images, join(folder, "images"), { recursive: true });
};

const writeDocuments = async (folder: string): Promise<void> => {
  const launchStyle = await readFile(join(desktopFolder, "src/documents/launch.css"), "utf8");
  await writeFile(join(folder, "index.html"), mainDocument(launchStyle));
  await writeFile(join(folder, "mini.html"), miniDocument());
};

/** The packaged pages with everything they load, and the manifest that the shell checks them against. */
export const buildPages = async (output: string, { release = false } = {}): Promise<void> => {
  const folder = join(output, "pages");
  await mkdir(folder, { recursive: true });
  await Promise.all([
    buildPageScripts(folder, release),
    buildStyles(folder),
    copyImages(folder),
    writeDocuments(folder),
  ]);
  await writeManifest(folder);
};
