import { writeFile } from "node:fs/promises";
import { join } from "node:path";
import { setTimeout as sleep } from "node:timers/promises";
import type { Page } from "playwright-core";
import type { Application, Desk, ServiceRequest } from "../../workbench/application/desk";
import { processTree, readProcess } from "../../workbench/application/process-tree";
import { watchFramesAlone } from "./page-times";
import { processorTime } from "./processor-time";

const FILE_BYTES = 100 * 1024 * 1024;
const LOOK_AGAIN_MS = 20;
/** From the service's answer until the page shows it */
const SHOWN_MS = 1000;

/** What these pages hold at this moment, in MB. */
const pageMemory = (pages: readonly string[]) =>
  pages.reduce(
    (sum, pid) => sum + Number(/^VmRSS:\s+(\d+)/m.exec(readProcess(pid, "status"))?.[1] ?? 0) / 1024,
    0,
  );

/** Chosen as a member does: the browser knows where the file lies and reads none of it yet. */
const chooseFile = async (page: Page, path: string) => {
  const browser = await page.context().newCDPSession(page);
  const { result } = await browser.send("Runtime.evaluate", {
    expression: "document.querySelector('input[type=file]')",
  });
  await browser.send("DOM.setFileInputFiles", { files: [path], objectId: result.objectId });
  await browser.detach();
};

/**
 * The largest audio file that may be sent: what it costs all processes, what the page holds at most meanwhile, and how
 * long it stands still.
 */
export const measureUpload = async (desk: Desk, application: Application) => {
  const { page, process } = application;
  const shell = process.pid ?? 0;
  const path = join(desk.folder, "largest.mp3");
  await writeFile(path, Buffer.concat([Buffer.from("ID3"), Buffer.alloc(FILE_BYTES - 3, "x")]));
  await page.evaluate(() => {
    location.hash = "#/ja/meetings/new?source=upload-audio";
  });
  await page.locator("input[type=file]").waitFor({ state: "attached" });
  await chooseFile(page, path);
  await page.requestGC();

  const pages = processTree(shell).filter((pid) => readProcess(pid, "cmdline").includes("--type=renderer"));
  const before = pageMemory(pages);
  let most = before;
  const watch = setInterval(() => {
    most = Math.max(most, pageMemory(pages));
  }, LOOK_AGAIN_MS);
  const used = processorTime(shell);
  let seconds = 0;
  const button = page.getByRole("button", { name: "インポート", exact: true });
  const gaps = await watchFramesAlone(application, button, async () => {
    const isUploaded = ({ path, status }: ServiceRequest) =>
      path.endsWith("/upload-audio") && status !== null;
    while (!(await desk.requests()).some(isUploaded)) await sleep(LOOK_AGAIN_MS);
    await sleep(SHOWN_MS);
    seconds = processorTime(shell) - used;
    clearInterval(watch);
  });
  const duration = gaps.reduce((sum, gap) => sum + gap, 0);
  return { duration, seconds, before, most, longestFrame: Math.max(...gaps) };
};
