import { expect, test } from "vitest";
import { commonMessagesJa } from "../apps/web/messages/ja/common";
import { installRecorder, record, stopRecording } from "../workbench/application/record-in-page";
import { signIn } from "../workbench/application/sign-in";
import { crash, kill } from "./crash-and-kill";
import { meetingOf, openRecording, pressStart } from "./open-recording";
import { savedLines } from "./tones";
import { useFreshDesk } from "./use-fresh-desk";
import { writtenLines } from "./written-lines";

const { live, sessions } = commonMessagesJa;
const fresh = useFreshDesk();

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

  const reopen = await kill(application, fresh);
  // A page that finds the service like this tries again only after a minute.
  await fresh.desk.endFaults();
  const page = await reopen();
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
  const reopen = await crash(await openRecording(fresh.desk, fresh.voice.env));
  const page = await reopen();
  await page.getByRole("button", { name: live.lifecycle.resumeRecording, exact: true }).waitFor();
});

test("a member whose application was killed goes on with the meeting", async () => {
  const application = await openRecording(fresh.desk, fresh.voice.env);
  await fresh.voice.say(0, 1);
  const meeting = await meetingOf(application.page);
  await expect.poll(() => writtenLines(application.page, meeting)).toEqual([0, 1]);

  const reopen = await kill(application, fresh);
  const page = await reopen();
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

test("a member whose application was killed reads what neither the network nor a full disk took", async () => {
  const application = await openRecording(fresh.desk, fresh.voice.env);
  const meeting = await meetingOf(application.page);
  await fresh.voice.say(0, 1);
  await expect.poll(() => writtenLines(application.page, meeting)).toEqual([0, 1]);
  await application.page.evaluate(() => {
    // As with a disk that is full to the last byte: there is no room for a deletion either.
    IDBDatabase.prototype.transaction = () => {
      throw new DOMException("The database connection is closing.", "InvalidStateError");
    };
  });
  await fresh.desk.lever("fault", { path: "sessions/*/recording", times: 9_999, cut: "before" });
  await fresh.desk.lever("speech", { refuse_ms: 600_000 });
  await fresh.desk.lever("speech", { close: 1006 });
  await fresh.voice.say(2, 3);
  const told = (text: string) => new RegExp(text.replaceAll(/\{\w+\}/g, ".+"));
  await application.page.getByText(told(live.lifecycle.outage.unkept)).first().waitFor();
  await fresh.voice.say(4, 6);

  const reopen = await kill(application, fresh);
  await fresh.desk.endFaults();
  await fresh.desk.lever("speech", { refuse_ms: 0 });
  const page = await reopen();
  const missing = page.getByText(told(live.lifecycle.incompleteSince)).first();
  await missing.waitFor();
  await page.locator(`a[href*="${meeting}"]`).first().click();
  await page.getByRole("button", { name: live.lifecycle.finishSaved, exact: true }).click();
  await page
    .getByRole("alertdialog")
    .getByRole("button", { name: live.lifecycle.finishSaved, exact: true })
    .click();
  await page.waitForURL(/\/review$/);
  await missing.waitFor();
  expect(await writtenLines(page, meeting)).toEqual([0, 1]);
});
