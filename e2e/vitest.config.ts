import { defineConfig } from "vitest/config";
import { PATIENCE } from "../vitest.config.ts";

/** Each file starts an application of its own, on a display and against a service of its own. */
export default defineConfig({
  test: {
    ...PATIENCE,
    name: "e2e",
    root: import.meta.dirname,
    include: ["**/*.e2e.ts"],
    globalSetup: "./build-once.ts",
    // What they share, the local service above all, is read once for many files.
    isolate: false,
  },
});
