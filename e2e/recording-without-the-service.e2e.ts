import type { ChildProcess } from "node:child_process";
import { once } from "node:events";
import { join } from "node:path";
import type { Readable } from "node:stream";
import { expect, test } from "vitest";
import { commonMessagesJa } from "../apps/web/messages/ja/common";
import { freePort } from "../workbench/application/free-port";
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
  await fresh.desk.endFaults();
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
