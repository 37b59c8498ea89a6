import { type ChildProcess, execFileSync, spawn } from "node:child_process";
import { once } from "node:events";
import { readFile } from "node:fs/promises";
import { join } from "node:path";
import { setTimeout as sleep } from "node:timers/promises";
import type { Page } from "playwright-core";
import { afterEach, beforeEach, expect, test } from "vitest";
import { ACTIVE_RECORDING_KEY } from "../apps/web/lib/active-recording";
import { commonMessagesJa } from "../apps/web/messages/ja/common";
import { type Application, type Desk, prepareDesk } from "../workbench/application/desk";
import { freePort } from "../workbench/application/free-port";
import { processTree } from "../workbench/application/process-tree";
import { installRecorder, record } from "../workbench/application/record-in-page";
import { signIn } from "../workbench/application/sign-in";
import { installPageCalls, readService } from "./page-calls";
import { startVoice } from "./start-voice";
import { savedLines } from "./tones";

const { live, sessions } = commonMessagesJa;
const LINES = Array.from({ length: 20 }, (_, index) => ({ text: `${index}番目の発言です。`, speaker: "1" }));

let desk: Desk;
let voice: Awaited<ReturnType<typeof startVoice>>;

beforeEach(async () => {
  desk = await prepareDesk();
  voice = await startVoice(desk.folder);
  await desk.lever("speech", { tones: true, script: LINES });
});
afterEach(async () => {
  await desk.dispose();
  voice.end();
});

const isRecording = (page: Page) =>
  page.waitForFunction(() => window.pageRecorder.lifecycle() === "recording");
const stop = (page: Page) => page.evaluate(() => window.pageRecorder.stop());

/** The numbers of the lines that the service has in words, in the order of the transcript. */
const inWords = async (page: Page, meeting: string): Promise<number[]> => {
  await installPageCalls(page);
  const { transcript } = await readService(page, "GET", `minutes/${meeting}/review`);
  return transcript.map(({ text_ja }: { text_ja: string }) => Number.parseInt(text_ja, 10));
};

/** The same for its sound. */
const inSound = (meeting: string, service = desk.service) => savedLines(service, meeting);

const crash = async ({ page, findPage }: Application): Promise<Page> => {
  const crashed = page.waitForEvent("crash");
  const devtools = await page.context().newCDPSession(page);
  void devtools.send("Page.crash").catch(() => {});
  await crashed;
  const status = await findPage();
  await status.getByRole("button").first().click();
  return status;
};

const killAll = async ({ process }: Application): Promise<Page> => {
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
  return (await desk.open({ env: voice.env })).page;
};

test.each([
  ["the page crashes", crash],
  ["the application is killed", killAll],
])("when %s, all that was said is kept and sent later", async (_, kill) => {
  const application = await desk.open({ env: voice.env });
  await signIn(application.page);
  await installRecorder(application.page);
  const meeting = await record(application.page);
  await voice.say(0, 1);
  for (const path of ["transcript/segments", "audio-recordings/*/parts/*"])
    await desk.lever("fault", { path, times: 9_999, status: 503 });
  await voice.say(2, 3);
  const heard = () => application.page.evaluate(() => window.pageRecorder.heard.length);
  await expect.poll(heard).toBe(4);

  const page = await kill(application);
  await fetch(`${desk.service}/_control/fault`, { method: "DELETE" });
  await page.getByRole("navigation").first().waitFor();
  await desk.lever("recorder", { id: meeting, do: "silence" });
  await installRecorder(page);
  await record(page, meeting);
  await voice.say(4);
  await stop(page);
  await expect.poll(() => inSound(meeting)).toEqual([0, 1, 2, 3, 4]);
  expect(await inWords(page, meeting)).toEqual([0, 1, 2, 3, 4]);
});

const pressStart = async (page: Page) => {
  await page.locator("[role=dialog] [data-audio-start]").click();
  await page.locator("[data-live-transport=recording]").waitFor();
};
/** As a member does it, in a page that they can see. */
const openRecording = async (env = {}): Promise<Application> => {
  const application = await desk.open({ env: { ...voice.env, ...env } });
  await signIn(application.page);
  await application.page.getByRole("button", { name: sessions.startLive }).first().click();
  await pressStart(application.page);
  return application;
};

const meetingOf = (page: Page): Promise<string> =>
  page.evaluate((key) => sessionStorage[key], ACTIVE_RECORDING_KEY);

test("after a crash the page leads back to its recording", async () => {
  const page = await crash(await openRecording());
  await page.getByRole("button", { name: live.lifecycle.resumeRecording, exact: true }).waitFor();
});

test("a member whose application was killed goes on with the meeting", async () => {
  const application = await openRecording();
  await voice.say(0, 1);
  const meeting = await meetingOf(application.page);
  await expect.poll(() => inWords(application.page, meeting)).toEqual([0, 1]);

  const page = await killAll(application);
  await page.getByRole("navigation").first().waitFor();
  // Also if nobody goes on with it
  await expect.poll(() => inSound(meeting)).toEqual([0, 1]);
  await desk.lever("recorder", { id: meeting, do: "silence" });
  await page.evaluate((id) => location.assign(`#/ja/meetings/new?resume=${id}`), meeting);
  await page.getByRole("button", { name: live.lifecycle.resumeRecording, exact: true }).click();
  await pressStart(page);
  await voice.say(2);
  // The voice from before has the number 1.
  await page.locator("article", { hasText: "2*" }).waitFor();
  await page.locator("[data-live-transport]").getByRole("button", { name: live.stop, exact: true }).click();
  await page.waitForURL(/\/review$/);
  expect(await inWords(page, meeting)).toEqual([0, 1, 2]);
  await expect.poll(() => inSound(meeting)).toEqual([0, 1, 2]);
});

/** A service of its own process, which can be killed as nothing in this one can. */
const startService = async (port: number) => {
  const main = join(import.meta.dirname, "../apps/local-service/src/main.ts");
  const options = ["--port", String(port), "--data", join(desk.folder, "killed-service")];
  const service = spawn(process.execPath, ["--import", "tsx", main, ...options], {
    stdio: ["ignore", "pipe", "inherit"],
  });
  const [address] = await once(service.stdout, "data");
  return { service, origin: /http\S+/.exec(String(address))?.[0] ?? "" };
};

test("while the service is dead, all that is said waits for it", async () => {
  const port = await freePort();
  const { service: first, origin } = await startService(port);
  const hearTones = () =>
    fetch(`${origin}/_control/speech`, {
      method: "POST",
      headers: { "content-type": "application/json" },
      body: JSON.stringify({ tones: true, script: LINES }),
    });
  let second: ChildProcess | undefined;
  try {
    await hearTones();
    const { page } = await desk.open({ env: voice.env, service: origin });
    await signIn(page);
    await installRecorder(page);
    const meeting = await record(page);
    await voice.say(0, 1);
    first.kill("SIGKILL");
    await voice.say(2, 3);
    second = (await startService(port)).service;
    await hearTones();
    await isRecording(page);
    await voice.say(4);
    await stop(page);
    expect(await inWords(page, meeting)).toEqual([0, 1, 2, 3, 4]);
    expect(await inSound(meeting, origin)).toEqual([0, 1, 2, 3, 4]);
  } finally {
    first.kill("SIGKILL");
    second?.kill("SIGKILL");
  }
});

/** Tells the application what the system tells all programs before and after it sleeps. */
const startSystemBus = async () => {
  const options = ["--session", "--nofork", "--print-address"];
  const daemon = spawn("dbus-daemon", options, { stdio: ["ignore", "pipe", "ignore"] });
  const address = String((await once(daemon.stdout, "data"))[0]).trim();
  const manager = ["/org/freedesktop/login1", "org.freedesktop.login1.Manager.PrepareForSleep"];
  return {
    env: { DBUS_SYSTEM_BUS_ADDRESS: address },
    announce: (event: "sleep" | "wake") =>
      execFileSync("dbus-send", [`--bus=${address}`, ...manager, `boolean:${event === "sleep"}`]),
    end: () => daemon.kill(),
  };
};

test("before the computer sleeps the recording lets go, and later goes on in its place", async () => {
  const system = await startSystemBus();
  try {
    const { page } = await openRecording(system.env);
    const meeting = await meetingOf(page);
    await voice.say(0);
    await expect.poll(() => inWords(page, meeting)).toEqual([0]);
    system.announce("sleep");
    await page.locator("[data-live-transport=interrupted]").waitFor();
    await expect.poll(voice.isMicrophoneOpen).toBe(false);
    const woken = page.evaluate("new Promise((resolve) => ruroveDesktop.onPowerEvent(resolve))");
    await voice.say(10);
    system.announce("wake");
    await woken;
    const bar = page.locator("[data-live-transport]");
    await bar.getByRole("button", { name: live.resume, exact: true }).click();
    await page.locator("[data-live-transport=recording]").waitFor();
    await voice.say(1);
    await bar.getByRole("button", { name: live.stop, exact: true }).click();
    await page.waitForURL(/\/review$/);
    expect(await inWords(page, meeting)).toEqual([0, 1]);
    await expect.poll(() => inSound(meeting), { timeout: 20_000 }).toEqual([0, 1]);
  } finally {
    system.end();
  }
});

/** Longer than the service keeps a recording for somebody of whom it hears nothing. */
const SLEEP_MS = 35_000;

test("a sleep, another time on the clock and a window out of sight change nothing", async () => {
  const { page, process } = await desk.open({ env: voice.env });
  await signIn(page);
  await installRecorder(page);
  const meeting = await record(page);
  await voice.say(0);
  const windows = await desk.xdotool("search", "--onlyvisible", "--class", "RUROVE");
  await desk.xdotool("windowminimize", "--sync", windows.split("\n")[0] as string);
  await voice.say(1);
  await page.evaluate(() => {
    const { now } = Date;
    Date.now = () => now() - 3_600_000;
  });
  await voice.say(2);

  const soundServer = await readFile(join(desk.folder, "sound/pulse/pid"), "utf8");
  const asleep = [...processTree(process.pid ?? 0), soundServer].map(Number);
  for (const pid of asleep) globalThis.process.kill(pid, "SIGSTOP");
  await sleep(SLEEP_MS);
  for (const pid of asleep) globalThis.process.kill(pid, "SIGCONT");
  // The others haven't slept: they go on talking, whether there is a connection again or not.
  await voice.say(3);
  await isRecording(page);
  await stop(page);

  expect(await inWords(page, meeting)).toEqual([0, 1, 2, 3]);
  expect(await inSound(meeting)).toEqual([0, 1, 2, 3]);
  const starts = await page.evaluate(() => window.pageRecorder.heard.map(({ startMs }) => startMs ?? -1));
  const [first = 0, second = 0, third = 0, last = 0] = starts;
  for (const between of [second - first, third - second]) expect(between).toBeLessThan(SLEEP_MS);
  expect(last - third).toBeGreaterThan(SLEEP_MS);
});

test("nothing is kept of a recording that was left on purpose", async () => {
  const { page } = await desk.open({ env: voice.env });
  await signIn(page);
  await installRecorder(page);
  const meeting = await record(page);
  await voice.say(0);
  await page.evaluate(() => location.reload());
  await page.getByRole("navigation").first().waitFor();
  await expect.poll(() => page.evaluate(keptSlices)).toBe(0);
  expect(await inSound(meeting)).toEqual([]);
});

/** Runs in the page. */
const keptSlices = () =>
  new Promise<number>((resolve, reject) => {
    const opening = indexedDB.open("rurove.recordings");
    opening.onerror = reject;
    opening.onsuccess = () => {
      const counting = opening.result.transaction("slices").objectStore("slices").count();
      counting.onsuccess = () => resolve(counting.result);
    };
  });
