import { setTimeout as sleep } from "node:timers/promises";
import { type Browser, chromium, type Page } from "playwright-core";
import { freePort } from "../../workbench/application/free-port";
import type { BareSystem } from "./bare-system";

const PATIENCE_MS = 60_000;
const PROGRAM = "/usr/lib/chromium/chromium";

/**
 * An installed application lets nobody look into its pages. Here the system's browser does, on which it runs, and the
 * one in which its member signs in.
 */
export const watchBrowsers = async (system: BareSystem) => {
  const ports = { application: await freePort(), member: await freePort() };
  const script = `#!/bin/sh
case "$*" in
  *--remote-debugging-pipe*) set -- --remote-debugging-port=${ports.application} "$@" ;;
  *) set -- --remote-debugging-port=${ports.member} "--user-data-dir=$HOME/browser" --no-first-run "$@" ;;
esac
exec ${PROGRAM}.watched "$@"
`;
  system.asRoot("mv", PROGRAM, `${PROGRAM}.watched`);
  system.write(PROGRAM, script, 0o755);

  return async (whose: keyof typeof ports, address: RegExp): Promise<Page> => {
    let browser: Browser | undefined;
    for (const deadline = Date.now() + PATIENCE_MS; Date.now() < deadline; await sleep(200)) {
      await browser?.close();
      browser = await chromium
        .connectOverCDP(`http://127.0.0.1:${ports[whose]}`, { noDefaults: true })
        .catch(() => undefined);
      const pages = browser?.contexts().flatMap((context) => context.pages()) ?? [];
      // The application answers its dialogs itself; without a listener Playwright would answer first.
      for (const page of pages) page.on("dialog", () => {});
      const page = pages.find((candidate) => address.test(candidate.url()));
      if (page) return page;
    }
    throw new Error(`No page at ${address} came up.`);
  };
};
