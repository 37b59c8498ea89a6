import { writeFile } from "node:fs/promises";
import { join } from "node:path";
import type { Page } from "playwright-core";
import { processTree, readProcess } from "../../workbench/application/process-tree";
import { watchFrames } from "./page-times";
import { processorTime } from "./processor-time";

const FILE_BYTES = 100 * 1024 * 1024;
const LOOK_AGAIN_MS = 20;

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
export const measureUpload = async (page: Page, folder: string, shell: number) => {
  const path = join(folder, "largest.mp3");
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
  const gaps = await watchFrames(page, async () => {
    await page.getByRole("button", { name: "インポート", exact: true }).click();
    await page.waitForURL(/\/review$/);
  });
  const seconds = processorTime(shell) - used;
  clearInterval(watch);
  const duration = gaps.reduce((sum, gap) => sum + gap, 0);
  return { duration, seconds, before, most, longestFrame: Math.max(...gaps) };
};
