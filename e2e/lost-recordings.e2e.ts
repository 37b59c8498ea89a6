import type { ChildProcess } from "node:child_process";
import { once } from "node:events";
import { join } from "node:path";
import type { Readable } from "node:stream";
import type { Page } from "playwright-core";
import { expect, test } from "vitest";
import { EXAMPLE_PASSWORD, KOMOREBI, LARKFIELD } from "../apps/local-service/src/example/accounts";
import { FOLDERS } from "../apps/local-service/src/example/folders";
import { commonMessagesJa } from "../apps/web/messages/ja/common";
import { orgAdminMessagesJa } from "../apps/web/messages/ja/org-admin";
import type { Application } from "../workbench/application/desk";
import { freePort } from "../workbench/application/free-port";
import { processTree } from "../workbench/application/process-tree";
import {
  installRecorder,
  record,
  stopRecording,
  untilRecording,
} from "../workbench/application/record-in-page";
import { signIn } from "../workbench/application/sign-in";
import { spawnTied } from "../workbench/setup/spawn-tied";
import { meetingOf, openRecording, pressStart } from "./open-recording";
import { readService } from "./page-calls";
import { savedLines } from "./tones";
import { useFreshDesk } from "./use-fresh-desk";
import { SPOKEN, writtenLines } from "./written-lines";

const { live, nav, sessions } = commonMessagesJa;
const fresh = useFreshDesk();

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
  return (await fresh.desk.open({ env: fresh.voice.env })).page;
};

const refuseWordsAndSound = async () => {
  for (const path of ["transcript/segments", "audio-recordings/*/parts/*"])
    await fresh.desk.lever("fault", { path, times: 9_999, status: 503 });
};
const endFaults = () => fetch(`${fresh.desk.service}/_control/fault`, { method: "DELETE" });

const chooseOrganisation = (page: Page, id: string) =>
  page.evaluate((id) => window.ruroveLocalApi.selectOrg(id), id);

test.each([
  ["the page crashes", crash],
  ["the application is killed", killAll],
])("when %s, all that was said is kept and sent later", async (_, kill) => {
  const application = await fresh.desk.open({ env: fresh.voice.env });
  await signIn(application.page);
  await installRecorder(application.page);
  const meeting = await record(application.page);
  await fresh.voice.say(0, 1);
  await refuseWordsAndSound();
  await fresh.voice.say(2, 3);
  const heard = () => application.page.evaluate(() => window.pageRecorder.heard.length);
  await expect.poll(heard).toBe(4);

  const page = await kill(application);
  await endFaults();
  await page.getByRole("navigation").first().waitFor();
  await fresh.desk.lever("recorder", { id: meeting, do: "silence" });
  await installRecorder(page);
  await record(page, meeting);
  await fresh.voice.say(4);
  await stopRecording(page);
  await expect.poll(() => savedLines(fresh.desk.service, meeting)).toEqual([0, 1, 2, 3, 4]);
  expect(await writtenLines(page, meeting)).toEqual([0, 1, 2, 3, 4]);
});

test("what a killed application has left waits for its organisation, through another one and a suspension", async () => {
  const email = "naoto.takahashi@komorebi.example";
  const application = await fresh.desk.open({ env: fresh.voice.env });
  await application.page.evaluate(([email, password]) => window.ruroveLocalApi.login(email, password), [
    email,
    EXAMPLE_PASSWORD,
  ] as const);
  await chooseOrganisation(application.page, KOMOREBI);
  await installRecorder(application.page);
  const meeting = await record(application.page, undefined, FOLDERS.sales);
  await fresh.voice.say(0, 1);
  await refuseWordsAndSound();
  await fresh.voice.say(2, 3);
  const heard = () => application.page.evaluate(() => window.pageRecorder.heard.length);
  await expect.poll(heard).toBe(4);

  const page = await killAll(application);
  await page.getByRole("navigation").first().waitFor();
  await chooseOrganisation(page, LARKFIELD);
  await endFaults();
  await fresh.desk.xdotool("key", "F5");
  await page.getByText("Website Relaunch").first().waitFor();
  // Within a second whatever waits for this organisation is on its way.
  await page.waitForTimeout(1000);
  await refuseWordsAndSound();
  await chooseOrganisation(page, KOMOREBI);
  await fresh.desk.lever("member", { email, membership: "suspended" });
  await endFaults();
  await fresh.desk.xdotool("key", "F5");
  await page.getByText(orgAdminMessagesJa.gate.suspendedTitle).waitFor();
  expect(await savedLines(fresh.desk.service, meeting)).toEqual([]);

  await fresh.desk.lever("member", { email, membership: "active" });
  await fresh.desk.xdotool("key", "F5");
  await page.getByRole("navigation").first().waitFor();
  await expect.poll(() => savedLines(fresh.desk.service, meeting)).toEqual([0, 1, 2, 3]);
  expect(await writtenLines(page, meeting)).toEqual([0, 1, 2, 3]);
});

test("words that a killed application never got come when it runs again, and the member can go on with the meeting", async () => {
  const application = await fresh.desk.open({ env: fresh.voice.env });
  await signIn(application.page);
  await installRecorder(application.page);
  const meeting = await record(application.page);
  await fresh.voice.say(0, 1);
  for (const path of ["sessions/*/recording", "audio-recordings/*/parts/*"])
    await fresh.desk.lever("fault", { path, times: 9_999, cut: "before" });
  await fresh.desk.lever("speech", { close: 1006 });
  await fresh.voice.say(2, 3);

  const page = await killAll(application);
  await endFaults();
  // Before anybody goes on with it, and if nobody ever does
  await expect.poll(() => writtenLines(page, meeting)).toEqual([0, 1, 2, 3]);
  await expect.poll(() => savedLines(fresh.desk.service, meeting)).toEqual([0, 1, 2, 3]);
  await fresh.desk.lever("recorder", { id: meeting, do: "silence" });
  await installRecorder(page);
  await record(page, meeting);
  await fresh.voice.say(4);
  await stopRecording(page);
  expect(await writtenLines(page, meeting)).toEqual([0, 1, 2, 3, 4]);
  expect(await savedLines(fresh.desk.service, meeting)).toEqual([0, 1, 2, 3, 4]);
});

test("after a crash the page leads back to its recording", async () => {
  const page = await crash(await openRecording(fresh.desk, fresh.voice.env));
  await page.getByRole("button", { name: live.lifecycle.resumeRecording, exact: true }).waitFor();
});

test("a member whose application was killed goes on with the meeting", async () => {
  const application = await openRecording(fresh.desk, fresh.voice.env);
  await fresh.voice.say(0, 1);
  const meeting = await meetingOf(application.page);
  await expect.poll(() => writtenLines(application.page, meeting)).toEqual([0, 1]);

  const page = await killAll(application);
  const row = page.getByRole("row").filter({ has: page.locator(`a[href*="${meeting}"]`) });
  await row.getByText(sessions.sessionStatus.interrupted, { exact: true }).waitFor();
  const resume = page.getByRole("button", { name: live.lifecycle.resumeRecording, exact: true });
  expect(await resume.isVisible()).toBe(true);
  // Also if nobody goes on with it
  await expect.poll(() => savedLines(fresh.desk.service, meeting)).toEqual([0, 1]);
  // Nobody waits until the service has noticed the loss by itself.
  await resume.click();
  await pressStart(page);
  await fresh.voice.say(2);
  // The voice from before has the number 1.
  await page.locator("article", { hasText: "2*" }).waitFor();
  await page.locator("[data-live-transport]").getByRole("button", { name: live.stop, exact: true }).click();
  await page.waitForURL(/\/review$/);
  expect(await writtenLines(page, meeting)).toEqual([0, 1, 2]);
  await expect.poll(() => savedLines(fresh.desk.service, meeting)).toEqual([0, 1, 2]);
});

test("a recording that was stopped without the network is whole once that is back", async () => {
  const { page } = await openRecording(fresh.desk, fresh.voice.env);
  const meeting = await meetingOf(page);
  await fresh.voice.say(0, 1);
  await fresh.desk.lever("fault", { path: "**", times: 9_999, cut: "before" });
  await fresh.desk.lever("speech", { refuse_ms: 600_000 });
  await fresh.desk.lever("speech", { close: 1006 });
  await fresh.voice.say(2, 3);
  await page.locator("[data-live-transport]").getByRole("button", { name: live.stop, exact: true }).click();
  // What is kept isn't said to be on its way.
  await page
    .getByText(live.lifecycle.outage.stopped.split("{here}")[1] as string, { exact: false })
    .waitFor();
  await page.getByRole("button", { name: live.completionRetry, exact: true }).waitFor();
  await endFaults();
  await fresh.desk.lever("speech", { refuse_ms: 0 });
  await page.waitForURL(/\/review$/);
  expect(await writtenLines(page, meeting)).toEqual([0, 1, 2, 3]);
  await expect.poll(() => savedLines(fresh.desk.service, meeting)).toEqual([0, 1, 2, 3]);
});

test("the next meeting needn't wait until the last one has its words, and neither loses any", async () => {
  const { page } = await openRecording(fresh.desk, fresh.voice.env);
  const first = await meetingOf(page);
  const bar = page.locator("[data-live-transport]");
  await fresh.voice.say(0, 1);
  await fresh.desk.lever("speech", { refuse_ms: 600_000 });
  await fresh.desk.lever("speech", { close: 1006 });
  await fresh.voice.say(2, 3);
  await bar.getByRole("button", { name: live.stop, exact: true }).click();
  await page.getByRole("link", { name: nav.meetings, exact: true }).click();
  await page.getByRole("button", { name: live.lifecycle.leaveNow, exact: true }).click();

  await fresh.desk.lever("speech", { refuse_ms: 0 });
  await page.getByRole("button", { name: sessions.startLive }).first().click();
  await pressStart(page);
  const second = await meetingOf(page);
  await fresh.voice.say(4);
  // Or it would be tried again within a minute.
  await page.evaluate(() => window.dispatchEvent(new Event("online")));
  await expect.poll(() => writtenLines(page, first)).toEqual([0, 1, 2, 3]);
  await expect.poll(() => savedLines(fresh.desk.service, first)).toEqual([0, 1, 2, 3]);
  expect(await readService(page, "GET", `sessions/${first}/recording`)).toMatchObject({
    state: "stopped",
    transcript_incomplete: false,
  });
  await fresh.voice.say(5);
  await bar.getByRole("button", { name: live.stop, exact: true }).click();
  await page.waitForURL(/\/review$/);
  expect(await writtenLines(page, second)).toEqual([4, 5]);
});

/** A service of its own process, which can be killed as nothing in this one can. */
const startService = async (port: number) => {
  const main = join(import.meta.dirname, "../apps/local-service/src/main.ts");
  const options = ["--port", String(port), "--data", join(fresh.desk.folder, "killed-service")];
  const service = spawnTied(process.execPath, ["--import", "tsx", main, ...options], {
    stdio: ["ignore", "pipe", "inherit"],
  });
  const [address] = await once(service.stdout as Readable, "data");
  return { service, origin: /http\S+/.exec(String(address))?.[0] ?? "" };
};

test("while the service is dead, all that is said waits for it", async () => {
  const port = await freePort();
  const { service: first, origin } = await startService(port);
  const hearTones = () =>
    fetch(`${origin}/_control/speech`, {
      method: "POST",
      headers: { "content-type": "application/json" },
      body: JSON.stringify(SPOKEN),
    });
  let second: ChildProcess | undefined;
  try {
    await hearTones();
    const { page } = await fresh.desk.open({ env: fresh.voice.env, service: origin });
    await signIn(page);
    await installRecorder(page);
    const meeting = await record(page);
    await fresh.voice.say(0, 1);
    first.kill("SIGKILL");
    await fresh.voice.say(2, 3);
    second = (await startService(port)).service;
    await hearTones();
    await untilRecording(page);
    await fresh.voice.say(4);
    await stopRecording(page);
    expect(await writtenLines(page, meeting)).toEqual([0, 1, 2, 3, 4]);
    expect(await savedLines(origin, meeting)).toEqual([0, 1, 2, 3, 4]);
  } finally {
    first.kill("SIGKILL");
    second?.kill("SIGKILL");
  }
});

test("nothing is kept of a recording that was left on purpose", async () => {
  const { page } = await fresh.desk.open({ env: fresh.voice.env });
  await signIn(page);
  await installRecorder(page);
  const meeting = await record(page);
  await fresh.voice.say(0);
  await page.evaluate(() => location.reload());
  await page.getByRole("navigation").first().waitFor();
  await expect.poll(() => page.evaluate(keptSlices)).toBe(0);
  expect(await savedLines(fresh.desk.service, meeting)).toEqual([]);
});

/** Runs in the page. */
const keptSlices = () =>
  new Promise<number>((resolve, reject) => {
    const opening = indexedDB.open("rurove.kept");
    opening.onerror = reject;
    opening.onsuccess = () => {
      const counting = opening.result.transaction("slices").objectStore("slices").count();
      counting.onsuccess = () => resolve(counting.result);
    };
  });
