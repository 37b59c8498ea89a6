import { existsSync } from "node:fs";
import { cp, mkdir, readFile, writeFile } from "node:fs/promises";
import { join } from "node:path";
import { build } from "esbuild";
import { mainDocument, miniDocument } from "../src/documents/page-documents";
import { buildStyles } from "./build-styles";
import { desktopFolder, repositoryFolder, webFolder } from "./folders";
import { writeManifest } from "./integrity-manifest";

const buildPageScripts = (folder: string, release: boolean): Promise<unknown> =>
  build({
    entryPoints: {
      app: join(webFolder, "start/main.tsx"),
      mini: join(repositoryFolder, "mini-page/main.tsx"),
      "pcm-worklet": join(webFolder, "recording-engine/pcm/worker.ts"),
    },
    outdir: folder,
    bundle: true,
    platform: "browser",
    target: "chrome130",
    format: "iife",
    jsx: "automatic",
    minify: true,
    legalComments: "none",
    // Escaped, every Japanese character would take six bytes.
    charset: "utf8",
    define: { "process.env.NODE_ENV": '"production"', "process.env.KIT_PAGE": String(!release) },
  });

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
