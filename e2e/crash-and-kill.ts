import { once } from "node:events";
import type { Page } from "playwright-core";
import type { Application } from "../workbench/application/desk";
import { processTree } from "../workbench/application/process-tree";
import type { useFreshDesk } from "./use-fresh-desk";

/** What its member does next; answers with the new page. */
type Reopen = () => Promise<Page>;

/** The page is gone from one moment to the next. */
export const crash = async ({ page, findPage }: Application): Promise<Reopen> => {
  const crashed = page.waitForEvent("crash");
  const devtools = await page.context().newCDPSession(page);
  void devtools.send("Page.crash").catch(() => {});
  await crashed;
  return async () => {
    const status = await findPage();
    await status.getByRole("button").first().click();
    return status;
  };
};

/** So is the application, with all of its processes. */
export const kill = async (
  { process }: Application,
  { desk, voice }: ReturnType<typeof useFreshDesk>,
): Promise<Reopen> => {
  const processes = processTree(process.pid ?? 0);
  const exit = once(process, "exit");
  for (const pid of processes) {
    try {
      globalThis.process.kill(Number(pid), "SIGKILL");
    } catch {
      // It has ended by itself, for want of the others.
    }
  }
  await exit;
  return async () => (await desk.open({ env: voice.env })).page;
};
