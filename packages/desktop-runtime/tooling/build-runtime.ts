import { mkdir, writeFile } from "node:fs/promises";
import { join, relative } from "node:path";
import { type BuildOptions, build, type Plugin } from "esbuild";

const source = join(import.meta.dirname, "../src");

/** `import text from "./file?script"` gives that module, with all it imports, as one script for a page. */
const pageScripts: Plugin = {
  name: "page-scripts",
  setup({ onResolve, onLoad }) {
    onResolve({ filter: /\?script$/ }, ({ path, resolveDir }) => ({
      // It stands in the output, where nobody needs to read whose computer built it.
      path: relative(source, join(resolveDir, path.replace("?script", ".ts"))),
      namespace: "page-script",
    }));
    onLoad({ filter: /.*/, namespace: "page-script" }, async ({ path }) => {
      const { outputFiles, metafile } = await build({
        entryPoints: [join(source, path)],
        bundle: true,
        write: false,
        metafile: true,
        format: "iife",
        target: "chrome130",
        minifySyntax: true,
        minifyWhitespace: true,
      });
      return { contents: outputFiles[0]?.text, loader: "text", watchFiles: Object.keys(metafile.inputs) };
    });
  },
};

/** What starts the browser is a file of its own: it runs while the rest is still being read. */
const startsFirst: Plugin = {
  name: "starts-first",
  setup({ onResolve }) {
    onResolve({ filter: /\/launch\/start$/ }, () => ({ path: "./start.js", external: true }));
  },
};

/**
 * The way to the display brings a display of its own, its extensions and the names of all keys: more text than
 * everything else together, none of it in use, and each start would read it.
 */
const plainDisplay: Plugin = {
  name: "plain-display",
  setup({ onResolve }) {
    onResolve({ filter: /^\.\/(?:ext\/[\w-]+|xserver|keysyms)$/ }, ({ path, importer }) =>
      /[\\/]x11[\\/]lib[\\/]/.test(importer) ? { path, external: true } : undefined,
    );
  },
};

const INDEX = `require("./start.js");
module.exports = require("./electron.js");
`;

/** Puts the platform layer into a folder that Node finds under the name "electron". */
export const buildRuntime = async (
  nodeModules: string,
  { release = false, plugins = [] as Plugin[] } = {},
): Promise<void> => {
  const folder = join(nodeModules, "electron");
  const options: BuildOptions = {
    outdir: folder,
    bundle: true,
    platform: "node",
    target: "node20",
    format: "cjs",
    sourcemap: release ? false : "linked",
    plugins,
  };
  await mkdir(folder, { recursive: true });
  await Promise.all([
    build({ ...options, entryPoints: [join(source, "launch/start.ts")] }),
    build({ ...options, entryPoints: [join(source, "network/gate-worker.ts")] }),
    build({
      ...options,
      entryPoints: [join(source, "electron.ts")],
      plugins: [...plugins, startsFirst, pageScripts, plainDisplay],
    }),
    writeFile(join(folder, "index.js"), INDEX),
    writeFile(
      join(folder, "package.json"),
      JSON.stringify({ name: "electron", type: "commonjs", main: "index.js" }, null, 2),
    ),
  ]);
};
