import { setTimeout as sleep } from "node:timers/promises";
import type { Page } from "playwright-core";
import { commonMessagesJa } from "../../apps/web/messages/ja/common";
import type { Application, Desk } from "../../workbench/application/desk";
import { processStat, processTree, readProcess } from "../../workbench/application/process-tree";

const { live, sessions } = commonMessagesJa;

const WATCHED_MS = 10_000;
const TIMES = 5;
const SETTLE_MS = 2000;
/** Hours of talk take so many times less; the service can't talk faster. */
const SPEED = 100;
const CATCH_UP_MS = 15_000;
const TICKS_PER_SECOND = 100;

/** What shares of one core shell and page use, in percent, from the lowest to the highest. */
const measureLoad = async ({ page, process }: Application, times: number): Promise<number[]> => {
  // Whoever looks on gets a copy of every sound that the page sends, and that costs more than the sending.
  await page.context().browser()?.close();
  await sleep(SETTLE_MS);
  const watched = processTree(process.pid ?? 0).filter(
    (pid, index) => index === 0 || readProcess(pid, "cmdline").includes("--type=renderer"),
  );
  const ticks = () =>
    watched.map(processStat).reduce((sum, stat) => sum + Number(stat[11]) + Number(stat[12]), 0);
  const shares: number[] = [];
  while (shares.length < times) {
    const before = ticks();
    await sleep(WATCHED_MS);
    shares.push(((ticks() - before) / TICKS_PER_SECOND / (WATCHED_MS / 1000)) * 100);
  }
  return shares.toSorted((one, other) => one - other);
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

/**
 * Of all that lives in the page, and of the words on it, in MB. Sound on its way to the service comes and goes, and what
 * the browser compiles of the page's code grows with how often it runs, not with what is said.
 */
const measureSize = async (page: Page) => {
  const letters = await page.getByRole("region", { name: live.transcriptTitle }).textContent();
  const devtools = await page.context().newCDPSession(page);
  const pieces: string[] = [];
  devtools.on("HeapProfiler.addHeapSnapshotChunk", ({ chunk }) => pieces.push(chunk));
  // Counted one by one: the sum that the browser gives has megabytes in it that are only waiting to be thrown away.
  await devtools.send("HeapProfiler.takeHeapSnapshot", { reportProgress: false });
  await devtools.detach();
  const { snapshot, nodes, strings } = JSON.parse(pieces.join(""));
  const fields: string[] = snapshot.meta.node_fields;
  const type = fields.indexOf("type");
  const [name, size] = [fields.indexOf("name"), fields.indexOf("self_size")];
  const code = snapshot.meta.node_types[type].indexOf("code");
  const sound = strings.indexOf("system / JSArrayBufferData");
  let bytes = 0;
  for (let at = 0; at < nodes.length; at += fields.length)
    if (nodes[at + type] !== code && nodes[at + name] !== sound) bytes += nodes[at + size];
  return { page: bytes / 1024 ** 2, text: ((letters?.length ?? 0) * 2) / 1024 ** 2 };
};

/** A meeting that is recorded as members do it, with its transcript on show; somebody hums into the microphone. */
export const measureLiveRecording = async (desk: Desk, application: Application) => {
  let { page } = application;
  const lookAgain = async () => {
    page = await application.findPage();
  };
  await page.evaluate(() => {
    // Else the hum would be taken for noise.
    const processing = { echoCancellation: false, noiseSuppression: false, autoGainControl: false };
    localStorage.setItem("dk.live.micProcessing", JSON.stringify(processing));
    location.hash = "#/ja/meetings";
  });
  await page.getByRole("button", { name: sessions.startLive }).first().click();
  const start = page.locator("[role=dialog] [data-audio-start]");
  await start.waitFor();
  const [rest = 0] = await measureLoad({ ...application, page }, 1);

  await lookAgain();
  await page.locator("[role=dialog] [data-audio-start]").click();
  await page.locator("[data-live-transport=recording]").waitFor();
  const delay = await measureDelay(page);
  const shares = await measureLoad({ ...application, page }, TIMES);

  await lookAgain();
  const hear = async (hours: number) => {
    await desk.lever("speech", { speed: SPEED, close: 1006 });
    await sleep((hours * 3_600_000) / SPEED);
    await desk.lever("speech", { speed: 1, close: 1006 });
    // Meanwhile the page was busy with nothing but words, and everything else had to wait.
    await sleep(CATCH_UP_MS);
    await page.locator("[data-live-transport=recording]").waitFor();
    return measureSize(page);
  };
  // From then on the window is full of words, and the latest minute of sound is kept to be sent again.
  const before = await hear(0.5);
  const after = await hear(3);
  return {
    load: shares.map((share) => share - rest),
    delay,
    growth: after.page - before.page,
    text: after.text - before.text,
  };
};
