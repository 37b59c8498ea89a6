import { type ChildProcess, execFile, spawn } from "node:child_process";
import { once } from "node:events";
import { mkdir, writeFile } from "node:fs/promises";
import { join } from "node:path";
import { setTimeout as sleep } from "node:timers/promises";
import { pathToFileURL } from "node:url";
import { promisify } from "node:util";
import { chromium } from "playwright-core";
import { freePort } from "../../e2e/free-port";
import { findBrowser } from "../../packages/desktop-runtime/src/launch/find-browser";
import { launchApplication } from "../application/launch";

/** Long enough for every start here; looking earlier would slow down what is measured. */
const SETTLE_MS = 2500;
const RUNS = 5;

interface Start {
  process: ChildProcess;
  /** What the window manager knows the window by. */
  windowClass: string;
  port: number;
}

/** From the start of the process until the page's first content is painted in a window that is on screen. */
const timeToFirstPaint = async (display: string, start: () => Start): Promise<number> => {
  const began = Date.now();
  const { process: child, windowClass, port } = start();
  const env = { ...process.env, DISPLAY: display };
  await promisify(execFile)("xdotool", ["search", "--sync", "--onlyvisible", "--class", windowClass], {
    env,
  });
  const onScreen = Date.now();
  await sleep(SETTLE_MS);
  const browser = await chromium.connectOverCDP(`http://127.0.0.1:${port}`);
  const page = browser.contexts()[0]?.pages()[0];
  page?.on("dialog", () => {});
  const painted = await page?.evaluate(() => {
    const [entry] = performance.getEntriesByName("first-contentful-paint");
    return entry && performance.timeOrigin + entry.startTime;
  });
  if (!painted) throw new Error("The page painted nothing.");
  const exit = once(child, "exit");
  await (await browser.newBrowserCDPSession()).send("Browser.close").catch(() => {});
  await exit;
  return Math.max(painted, onScreen) - began;
};

const median = (values: number[]) => values.toSorted((a, b) => a - b)[Math.floor(values.length / 2)] ?? 0;

/** The application beside a bare browser window with a static page, in turn, each on a warm profile. */
export const measureFirstPaint = async (folder: string, display: string, service: string) => {
  const page = join(folder, "static.html");
  await mkdir(folder, { recursive: true });
  await writeFile(page, "<!doctype html><meta charset=utf-8><title>Static</title><h1>Static page</h1>");

  const port = await freePort();
  const application = () => ({
    process: launchApplication({
      service,
      profile: join(folder, "application"),
      display,
      env: { RUROVE_DEBUG_PORT: String(port) },
    }),
    windowClass: "RUROVE",
    port,
  });
  const bare = () => ({
    process: spawn(
      findBrowser() ?? "chromium",
      [
        `--app=${pathToFileURL(page).href}`,
        `--user-data-dir=${join(folder, "bare")}`,
        `--remote-debugging-port=${port}`,
        "--class=static-page",
        "--ozone-platform=x11",
        "--no-first-run",
        "--disable-background-networking",
        "--disable-component-update",
        "--disable-sync",
        ...(process.getuid?.() === 0 ? ["--no-sandbox", "--test-type"] : []),
      ],
      { stdio: "ignore", env: { ...process.env, DISPLAY: display } },
    ),
    windowClass: "static-page",
    port,
  });

  const times = { application: [] as number[], bare: [] as number[] };
  for (let run = 0; run <= RUNS; run += 1) {
    const ofBare = await timeToFirstPaint(display, bare);
    const ofApplication = await timeToFirstPaint(display, application);
    // The first run warms the profiles.
    if (run === 0) continue;
    times.bare.push(ofBare);
    times.application.push(ofApplication);
  }
  return { application: median(times.application), bare: median(times.bare) };
};
