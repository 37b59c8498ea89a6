import { resolve } from "node:path";
import type { Plugin } from "esbuild";

/** Of a file in a package: the innermost one, which may have been installed within another. */
const PACKAGE_FOLDER = /^.*\/node_modules\/(?:@[^/]+\/)?[^/]+(?=\/)/;

export type ShippedPackages = ReturnType<typeof createShippedPackages>;

/** Learns from each build whose code and fonts went into its files. */
export const createShippedPackages = () => {
  const folders = new Set<string>();
  const add = (file: string): void => {
    const [folder] = PACKAGE_FOLDER.exec(file.replaceAll("\\", "/")) ?? [];
    if (folder) folders.add(folder);
  };
  const plugin: Plugin = {
    name: "shipped-packages",
    setup({ initialOptions, onEnd }) {
      initialOptions.metafile = true;
      const folder = initialOptions.absWorkingDir ?? process.cwd();
      onEnd(({ metafile }) => {
        for (const { inputs } of Object.values(metafile?.outputs ?? {}))
          for (const [file, { bytesInOutput }] of Object.entries(inputs))
            if (bytesInOutput > 0) add(resolve(folder, file));
      });
    },
  };
  return { folders, add, plugin };
};
