import { defineConfig } from "vitest/config";
import { COMMON } from "../vitest.config.ts";

/** Each file starts an application of its own, on a display and against a service of its own. */
export default defineConfig({
  test: {
    ...COMMON,
    name: "e2e",
    root: import.meta.dirname,
    include: ["**/*.e2e.ts"],
    globalSetup: "./build-once.ts",
  },
});
