import { createRequire } from "node:module";
import type { Plugin } from "esbuild";
import { webFolder } from "./folders";

const NAMESPACE = "react-exports";
const requireFromPages = createRequire(`${webFolder}/`);

/**
 * React isn't written as a module. Every file that imports it would get an object of its own with a getter for each
 * export: tens of thousands of functions before the first picture, and a call of one wherever a component draws.
 */
export const reactExports: Plugin = {
  name: "react-exports",
  setup({ onResolve, onLoad }) {
    onResolve({ filter: /^react(-dom)?(\/[\w-]+)?$/ }, ({ kind, path, namespace }) =>
      kind === "import-statement" && namespace !== NAMESPACE ? { path, namespace: NAMESPACE } : undefined,
    );
    onLoad({ filter: /.*/, namespace: NAMESPACE }, ({ path }) => ({
      contents: `
        import all from "${path}";
        export default all;
        export const { ${Object.keys(requireFromPages(path)).join()} } = all;`,
      resolveDir: webFolder,
    }));
  },
};
