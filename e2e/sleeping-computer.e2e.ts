import { execFileSync } from "node:child_process";
import { once } from "node:events";
import type { Readable } from "node:stream";
import { setTimeout as sleep } from "node:timers/promises";
import { expect, test } from "vitest";
import { commonMessagesJa } from "../apps/web/messages/ja/common";
import { processTree } from "../workbench/application/process-tree";
import {
  installRecorder,
  record,
  stopRecording,
  untilRecording,
} from "../workbench/application/record-in-page";
import { signIn } from "../workbench/application/sign-in";
import { spawnTied } from "../workbench/setup/spawn-tied";
import { meetingOf, openRecording } from "./open-recording";
import { savedLines } from "./tones";
import { useFreshDesk } from "./use-fresh-desk";
import { writtenLines } from "./written-lines";

const { live } = commonMessagesJa;
const fresh = useFreshDesk();

/** Tells the application what the system tells all programs before and after it sleeps. */
const startSystemBus = async () => {
  const options = ["--session", "--nofork", "--print-address"];
  const daemon = spawnTied("dbus-daemon", options, { stdio: ["ignore", "pipe", "ignore"] });
  const address = String((await once(daemon.stdout as Readable, "data"))[0]).trim();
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
    const { page } = await openRecording(fresh.desk, { ...fresh.voice.env, ...system.env });
    const meeting = await meetingOf(page);
    await fresh.voice.say(0);
    await expect.poll(() => writtenLines(page, meeting)).toEqual([0]);
    system.announce("sleep");
    await page.locator("[data-live-transport=interrupted]").waitFor();
    await expect.poll(fresh.voice.isMicrophoneOpen).toBe(false);
    const woken = page.evaluate("new Promise((resolve) => ruroveDesktop.onPowerEvent(resolve))");
    await fresh.voice.say(10);
    system.announce("wake");
    await woken;
    const bar = page.locator("[data-live-transport]");
    await bar.getByRole("button", { name: live.resume, exact: true }).click();
    await page.locator("[data-live-transport=recording]").waitFor();
    await fresh.voice.say(1);
    await bar.getByRole("button", { name: live.stop, exact: true }).click();
    await page.waitForURL(/\/review$/);
    expect(await writtenLines(page, meeting)).toEqual([0, 1]);
    await expect.poll(() => savedLines(fresh.desk.service, meeting)).toEqual([0, 1]);
  } finally {
    system.end();
  }
});

/** Longer than the service keeps a recording for somebody of whom it hears nothing. */
const SLEEP_MS = 35_000;

test("a sleep, another time on the clock and a window out of sight change nothing", async () => {
  const { page, process } = await fresh.desk.open({ env: fresh.voice.env });
  await signIn(page);
  await installRecorder(page);
  const meeting = await record(page);
  await fresh.voice.say(0);
  const windows = await fresh.desk.xdotool("search", "--onlyvisible", "--class", "RUROVE");
  await fresh.desk.xdotool("windowminimize", "--sync", windows.split("\n")[0] as string);
  await fresh.voice.say(1);
  await page.evaluate(() => {
    const { now } = Date;
    Date.now = () => now() - 3_600_000;
  });
  await fresh.voice.say(2);

  const asleep = processTree(process.pid ?? 0).map(Number);
  for (const pid of asleep) globalThis.process.kill(pid, "SIGSTOP");
  await fresh.voice.setAsleep(true);
  await sleep(SLEEP_MS);
  await fresh.voice.setAsleep(false);
  for (const pid of asleep) globalThis.process.kill(pid, "SIGCONT");
  // The others haven't slept: they go on talking, whether there is a connection again or not.
  await fresh.voice.say(3);
  await untilRecording(page);
  await expect.poll(() => page.evaluate(() => window.pageRecorder.heard.length)).toBe(4);
  await stopRecording(page);

  expect(await writtenLines(page, meeting)).toEqual([0, 1, 2, 3]);
  expect(await savedLines(fresh.desk.service, meeting)).toEqual([0, 1, 2, 3]);
  const starts = await page.evaluate(() => window.pageRecorder.heard.map(({ startMs }) => startMs ?? -1));
  const [first = 0, second = 0, third = 0, last = 0] = starts;
  for (const between of [second - first, third - second]) expect(between).toBeLessThan(SLEEP_MS);
  expect(last - third).toBeGreaterThan(SLEEP_MS);
});
