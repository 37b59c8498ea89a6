import { setTimeout as sleep } from "node:timers/promises";
import type { Page } from "playwright-core";
import type { Desk } from "../../workbench/application/desk";
import { processStat, processTree, readProcess } from "../../workbench/application/process-tree";
import { installRecorder, record } from "../../workbench/application/record-in-page";

const WATCHED_MS = 15_000;
const SETTLE_MS = 2000;
/** Three hours of talk take so many times less; the service can't talk faster. */
const SPEED = 100;
const TALK_MS = 3 * 3_600_000;
const TICKS_PER_SECOND = 100;

/** What share of one core shell and page use, in percent. */
const measureLoad = async (shell: number): Promise<number> => {
  const watched = processTree(shell).filter(
    (pid, index) => index === 0 || readProcess(pid, "cmdline").includes("--type=renderer"),
  );
  const ticks = () =>
    watched.map(processStat).reduce((sum, stat) => sum + Number(stat[11]) + Number(stat[12]), 0);
  const before = ticks();
  await sleep(WATCHED_MS);
  return ((ticks() - before) / TICKS_PER_SECOND / (WATCHED_MS / 1000)) * 100;
};

/** From the arrival of new words until they are painted, in the median. */
const measureDelay = (page: Page) =>
  page.evaluate(
    (duration) =>
      new Promise<number>((resolve) => {
        const delays: number[] = [];
        const { parse } = JSON;
        let arrived = 0;
        // The recorder reads each message as soon as it comes.
        JSON.parse = (text, reviver) => {
          if (text.includes('"tokens":[{')) arrived ||= performance.now();
          return parse(text, reviver);
        };
        const observer = new MutationObserver(() => {
          if (!arrived) return;
          const since = arrived;
          arrived = 0;
          requestAnimationFrame(() => setTimeout(() => delays.push(performance.now() - since)));
        });
        observer.observe(document.body, { subtree: true, childList: true, characterData: true });
        setTimeout(() => {
          observer.disconnect();
          JSON.parse = parse;
          resolve(delays.toSorted((one, other) => one - other)[Math.floor(delays.length / 2)] ?? Number.NaN);
        }, duration);
      }),
    WATCHED_MS,
  );

const heapMegabytes = async (page: Page): Promise<number> => {
  await page.requestGC();
  await sleep(SETTLE_MS);
  const devtools = await page.context().newCDPSession(page);
  const { usedSize } = await devtools.send("Runtime.getHeapUsage");
  await devtools.detach();
  return usedSize / 1024 ** 2;
};

/** A meeting that is recorded with its transcript on show; somebody hums into the microphone. */
export const measureLiveRecording = async (desk: Desk, page: Page, shell: number) => {
  await installRecorder(page);
  await sleep(SETTLE_MS);
  const rest = await measureLoad(shell);
  await record(page);
  await sleep(SETTLE_MS);
  const load = (await measureLoad(shell)) - rest;
  const delay = await measureDelay(page);
  await page.evaluate(() => window.pageRecorder.stop());

  await desk.lever("speech", { speed: SPEED });
  await record(page);
  await sleep(SETTLE_MS);
  const before = await heapMegabytes(page);
  await sleep(TALK_MS / SPEED);
  const growth = (await heapMegabytes(page)) - before;
  const text = await page.evaluate(() =>
    window.pageRecorder.heard.reduce((sum, { text }) => sum + text.length, 0),
  );
  const sentences = await page.evaluate(() => window.pageRecorder.heard.length);
  await page.evaluate(() => window.pageRecorder.stop());
  return { load, delay, growth, sentences, text: (text * 2) / 1024 ** 2 };
};
