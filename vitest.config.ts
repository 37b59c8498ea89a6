import { availableParallelism } from "node:os";
import { join } from "node:path";
import { defineConfig } from "vitest/config";
import { useOwnTemporaryFolder } from "./workbench/setup/temporary-folder.ts";

useOwnTemporaryFolder();

/** What all projects have in common. */
export const COMMON = {
  // A busy machine needs many times longer than an idle one, and a wait that is over early costs nothing: these limits
  // are only there to end a test that waits for what never comes.
  testTimeout: 300_000,
  hookTimeout: 300_000,
  expect: { poll: { timeout: 40_000 } },
  // A process of its own, with a pretended browser in it, costs more than most files. The set-up clears up between them.
  isolate: false,
  // Room for what is used once and forgotten; to sort that out again and again costs a tenth of the time. In megabytes.
  execArgv: ["--min-semi-space-size=16"],
  setupFiles: [join(import.meta.dirname, "vitest.setup.ts")],
};

const exclude = ["**/node_modules/**", "**/dist/**"];

/** The application's build puts this data into its scripts; tests make it themselves. */
const helpData = {
  name: "help-data",
  resolveId: (id: string) => (id.startsWith("help-data:") ? `\0${id}` : undefined),
  load(id: string) {
    const [, name] = id.split("\0help-data:");
    const maker = join(import.meta.dirname, "apps/web/help-articles/build/make-help-data.ts");
    return (
      name &&
      `import { makeHelpData } from ${JSON.stringify(maker)}; export default makeHelpData(${JSON.stringify(name)});`
    );
  },
};

export default defineConfig({
  test: {
    // Found from every folder below, so that a file can be named from where one stands.
    root: import.meta.dirname,
    teardownTimeout: 40_000,
    // A test that starts the application keeps one and a half cores busy and takes half a gigabyte. Longest files first
    // is the test runner's own choice.
    maxWorkers: Math.max(1, Math.min(Math.floor(availableParallelism() / 1.5), 8)),
    projects: [
      {
        test: {
          ...COMMON,
          name: "node",
          environment: "node",
          include: ["apps/desktop", "apps/local-service", "packages", "workbench"].map(
            (folder) => `${folder}/**/*.test.ts`,
          ),
          exclude,
        },
      },
      {
        plugins: [helpData],
        test: {
          ...COMMON,
          name: "pages",
          environment: "jsdom",
          include: ["apps/web/**/*.test.{ts,tsx}", "mini-page/**/*.test.{ts,tsx}"],
          exclude,
        },
      },
      "./e2e/vitest.config.ts",
    ],
  },
});
