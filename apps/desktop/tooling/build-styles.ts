import { readFile } from "node:fs/promises";
import { join } from "node:path";
import { compile } from "@tailwindcss/node";
import { Scanner } from "@tailwindcss/oxide";
import { build } from "esbuild";
import { webFolder } from "./folders";
import type { ShippedPackages } from "./shipped-packages";

/** Tailwind writes the sheet; esbuild shrinks it and brings along the fonts that it names. */
export const buildStyles = async (folder: string, shipped: ShippedPackages): Promise<void> => {
  const theme = join(webFolder, "theme");
  const entry = join(theme, "styles.css");
  const compiler = await compile(await readFile(entry, "utf8"), {
    base: theme,
    from: entry,
    shouldRewriteUrls: true,
    // Sheets of other packages, which are part of ours.
    onDependency: shipped.add,
  });
  const classes = new Scanner({ sources: compiler.sources }).scan();
  await build({
    stdin: { contents: compiler.build(classes), loader: "css", resolveDir: theme },
    outfile: join(folder, "styles.css"),
    bundle: true,
    minify: true,
    target: "chrome130",
    loader: { ".woff2": "file" },
    assetNames: "fonts/[name]",
    publicPath: "/",
    plugins: [shipped.plugin],
  });
};
