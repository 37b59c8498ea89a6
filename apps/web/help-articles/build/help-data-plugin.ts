import type { Plugin } from "esbuild";
import { makeHelpData } from "./make-help-data";

/** Puts what is made of the articles into the scripts that import it. */
export const helpData: Plugin = {
  name: "help-data",
  setup({ onResolve, onLoad }) {
    onResolve({ filter: /^help-data:/ }, ({ path }) => ({
      path: path.replace("help-data:", "help-"),
      namespace: "help-data",
    }));
    onLoad({ filter: /.*/, namespace: "help-data" }, ({ path }) => ({
      contents: JSON.stringify(makeHelpData(path.replace("help-", ""))),
      loader: "json",
    }));
  },
};
