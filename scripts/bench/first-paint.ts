import type { ChildProcess } from "node:child_process";
import { once } from "node:events";
import { join } from "node:path";
import { setTimeout as sleep } from "node:timers/promises";
import { chromium } from "playwright-core";
import { eventMask, openDisplay } from "../../packages/desktop-runtime/src/desk/x-display";
import { freePort } from "../../workbench/application/free-port";
import { launchApplication } from "../../workbench/application/launch";
import { openBareWindow } from "./bare-window";

const RUNS = 15;
/** The next start must not share the machine with the end of this one. */
const REST_MS = 500;

const median = (values: number[]) => values.toSorted((a, b) => a - b)[Math.floor(values.length / 2)] ?? 0;

/** The application beside a bare browser window with a static page, in turn, each on a warm profile. */
export const measureFirstPaint = async (folder: string, display: string, service: string) => {
  const desk = await openDisplay(display);
  desk.client.ChangeWindowAttributes(desk.root, { eventMask: eventMask.SubstructureNotify });
  let mapped = () => {};
  desk.onEvent(({ name }) => name === "MapNotify" && mapped());
  const windowAppears = () =>
    new Promise<number>((resolve) => {
      mapped = () => resolve(Date.now());
    });

  const end = async (child: ChildProcess) => {
    const exit = once(child, "exit");
    child.kill();
    await exit;
    await sleep(REST_MS);
  };

  /** The application shows its window once the page has painted. */
  const startApplication = async (): Promise<number> => {
    const appeared = windowAppears();
    const began = Date.now();
    const child = launchApplication({ service, profile: join(folder, "application"), display });
    const shown = await appeared;
    await sleep(REST_MS);
    await end(child);
    return shown - began;
  };

  /** A browser shows its window first, so its page has to be asked. */
  const startBareBrowser = async (): Promise<number> => {
    const port = await freePort();
    const began = Date.now();
    const appeared = windowAppears();
    const child = await openBareWindow({
      folder: join(folder, "bare"),
      display,
      page: "<h1>Static page</h1>",
      switches: [`--remote-debugging-port=${port}`],
    });
    const shown = await appeared;
    await sleep(REST_MS);
    const browser = await chromium.connectOverCDP(`http://127.0.0.1:${port}`);
    const painted = await browser
      .contexts()[0]
      ?.pages()[0]
      ?.evaluate(
        () => performance.timeOrigin + (performance.getEntriesByName("first-paint")[0]?.startTime ?? 0),
      );
    await end(child);
    return Math.max(shown, painted ?? 0) - began;
  };

  const times = { application: [] as number[], bare: [] as number[] };
  // The first run only warms the profiles.
  await startBareBrowser();
  await startApplication();
  for (let run = 0; run < RUNS; run += 1) {
    times.bare.push(await startBareBrowser());
    times.application.push(await startApplication());
  }
  desk.client.stream.end();
  return { application: median(times.application), bare: median(times.bare) };
};
