import { once } from "node:events";
import { cp, readFile, writeFile } from "node:fs/promises";
import { join } from "node:path";
import { text } from "node:stream/consumers";
import { expect, onTestFinished, test } from "vitest";
import { BUILT } from "../workbench/application/build";
import type { Application } from "../workbench/application/desk";
import { freePort } from "../workbench/application/free-port";
import { type LaunchOptions, launchApplication } from "../workbench/application/launch";
import { useDesk } from "./use-application";

const desk = useDesk();

const launch = (options: Partial<LaunchOptions> = {}) =>
  launchApplication({
    service: desk.service,
    profile: join(desk.folder, "profile"),
    display: desk.display,
    ...options,
  });

/** The application with its window on the screen; one that a failed test left behind is no hindrance. */
const open = async (options: Partial<LaunchOptions> = {}): Promise<Application> => {
  const opened = await desk.open(options);
  onTestFinished(() => void opened.process.kill("SIGKILL"));
  await visibleWindow();
  return opened;
};

const visibleWindow = () => desk.xdotool("search", "--sync", "--onlyvisible", "--class", "RUROVE");
const place = async () => {
  const geometry = await desk.xdotool("getwindowgeometry", "--shell", await visibleWindow());
  const [, x, y, width, height] = /X=(\d+)\nY=(\d+)\nWIDTH=(\d+)\nHEIGHT=(\d+)/.exec(geometry) ?? [];
  return { x, y, size: `${width} × ${height}` };
};

test("a changed byte in the pages shows the status page, until the file is right again", async () => {
  const built = join(desk.folder, "built");
  await cp(BUILT, built, { recursive: true });
  const file = join(built, "pages/mini.js");
  const sound = await readFile(file);
  const broken = Buffer.concat([sound.subarray(0, -1), Buffer.from("!")]);
  await writeFile(file, broken);

  const { page, quit } = await open({ built, locale: "vi" });
  const retry = page.getByRole("button", { name: "Thử lại" });
  await page.evaluate(() => document.body.setAttribute("data-first", ""));
  await retry.click();
  await page.locator("body:not([data-first]) #retry").waitFor();
  await writeFile(file, sound);
  await retry.click();
  await page.locator("input[type=email]").waitFor();

  // From now on the member reads another language.
  await page.evaluate(() => location.replace(location.hash.replace("/vi", "/en")));
  await page.locator("html[lang=en] input[type=email]").waitFor();
  await writeFile(file, broken);
  await desk.xdotool("key", "F5");
  const retryInEnglish = page.getByRole("button", { name: "Try again" });
  await retryInEnglish.waitFor();
  await writeFile(file, sound);
  await retryInEnglish.click();
  await page.locator("input[type=email]").waitFor();
  expect(await quit()).toBe(0);
});

test("the window comes back where it was left, and into sight when its display has gone", async () => {
  const profile = join(desk.folder, "placed");
  const stateFile = join(profile, "window-state.json");
  await (await open({ profile })).quit();
  const left = { x: 120, y: 90, width: 900, height: 600, maximized: false };
  await writeFile(stateFile, JSON.stringify(left));

  const first = await open({ profile });
  const before = await place();
  expect(before.size).toBe("900 × 600");
  await desk.xdotool("windowsize", "--sync", await visibleWindow(), "800", "500");
  await first.quit();
  const second = await open({ profile });
  expect(await place()).toEqual({ ...before, size: "800 × 500" });
  await second.quit();

  await writeFile(stateFile, JSON.stringify({ ...left, x: 5000 }));
  const third = await open({ profile });
  expect(Number((await place()).x)).toBeLessThan(100);
  await third.quit();
});

test("a second start brings the window forward and ends", async () => {
  const { quit } = await open();
  await desk.xdotool("windowminimize", "--sync", await visibleWindow());
  expect(await once(launch(), "exit")).toEqual([0, null]);
  await visibleWindow();
  expect(await quit()).toBe(0);
});

test("a bad configuration says what is wrong, fails, and is in nobody's way", async () => {
  const failed = launch({ env: { DESKTOP_LOCALE: "de" }, stdio: "pipe" });
  const [complaint, [code]] = await Promise.all([text(failed.stderr as never), once(failed, "exit")]);
  expect(complaint).toContain("Invalid desktop locale");
  expect(code).toBe(1);
  const { quit } = await open();
  expect(await quit()).toBe(0);
});

test("only a development run can be debugged", async () => {
  const port = await freePort();
  const origin = "https://app.test.example";
  const released = launch({
    profile: join(desk.folder, "released"),
    env: {
      RUROVE_DEBUG_PORT: String(port),
      DESKTOP_RELEASE_CHANNEL: "stable",
      DESKTOP_APP_URL: origin,
      DESKTOP_API_URL: origin,
      DESKTOP_APPROVED_APP_ORIGINS: origin,
      DESKTOP_APPROVED_API_ORIGINS: origin,
    },
  });
  await visibleWindow();
  await expect(fetch(`http://127.0.0.1:${port}/json/version`)).rejects.toThrow("fetch failed");
  released.kill("SIGKILL");
});
