import { defineConfig } from "vitest/config";

/** Each file starts an application of its own, on a display and against a service of its own. */
export default defineConfig({
  test: {
    name: "e2e",
    dir: import.meta.dirname,
    include: ["**/*.e2e.ts"],
    globalSetup: "./e2e/build-once.ts",
    maxWorkers: 3,
    testTimeout: 60_000,
    hookTimeout: 60_000,
  },
});
