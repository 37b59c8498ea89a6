import { chmod, mkdir, readFile, rm, writeFile } from "node:fs/promises";
import { delimiter, join } from "node:path";
import { setTimeout as sleep } from "node:timers/promises";
import { chromium, type Page } from "playwright-core";
import { findBrowser } from "../../packages/desktop-runtime/src/launch/find-browser";

const OPEN_TIMEOUT_MS = 60_000;

/** Stands where the system would start the member's browser, and opens the same address in one that tests can use. */
export const createSystemBrowser = async (folder: string) => {
  const bin = join(folder, "bin");
  const opened = join(folder, "opened");
  await mkdir(bin);
  await writeFile(
    join(bin, "xdg-open"),
    `#!/bin/sh\nprintf %s "$1" > "${opened}.part"\nmv "${opened}.part" "${opened}"\n`,
  );
  await chmod(join(bin, "xdg-open"), 0o755);

  const nextAddress = async (): Promise<string> => {
    for (const deadline = Date.now() + OPEN_TIMEOUT_MS; Date.now() < deadline; await sleep(50)) {
      const address = await readFile(opened, "utf8").catch(() => null);
      if (address === null) continue;
      await rm(opened);
      return address;
    }
    throw new Error("Nothing was opened in the system browser.");
  };

  return {
    env: { PATH: bin + delimiter + process.env.PATH },
    nextAddress,
    /** Lets a test act on the page that the application opened, or on one whose address somebody was sent. */
    async visit(act: (page: Page) => Promise<unknown>, address?: string) {
      const browser = await chromium.launch({ executablePath: findBrowser() ?? undefined });
      try {
        const page = await browser.newPage({ locale: "ja-JP" });
        await page.goto(address ?? (await nextAddress()));
        await act(page);
      } finally {
        await browser.close();
      }
    },
  };
};
