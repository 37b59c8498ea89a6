import { type ChildProcess, spawn } from "node:child_process";
import { mkdir, writeFile } from "node:fs/promises";
import { join } from "node:path";
import { pathToFileURL } from "node:url";
import { findBrowser } from "../../packages/desktop-runtime/src/launch/find-browser";

interface BareWindow {
  /** Of its profile and its page */
  folder: string;
  display: string;
  /** What stands in it */
  page: string;
  switches?: string[];
  env?: Record<string, string>;
}

const FLAGS = [
  "--ozone-platform=x11",
  "--no-first-run",
  "--disable-background-networking",
  "--disable-component-update",
  "--disable-sync",
  ...(process.getuid?.() === 0 ? ["--no-sandbox", "--test-type"] : []),
];

/** The browser with a page that does the least that could be done: what the application is compared with. */
export const openBareWindow = async ({
  folder,
  display,
  page,
  switches = [],
  env = {},
}: BareWindow): Promise<ChildProcess> => {
  const file = join(folder, "bare.html");
  await mkdir(folder, { recursive: true });
  await writeFile(file, `<!doctype html><meta charset=utf-8><title>Bare</title>${page}`);
  const address = pathToFileURL(file).href;
  return spawn(
    findBrowser() ?? "chromium",
    [`--app=${address}`, `--user-data-dir=${join(folder, "profile")}`, ...FLAGS, ...switches],
    { stdio: "ignore", env: { ...process.env, ...env, DISPLAY: display } },
  );
};
