import { expect, test } from "vitest";
import { commonMessagesJa } from "../apps/web/messages/ja/common";
import { meetingOf } from "./open-recording";
import { installPageCalls, readService } from "./page-calls";
import { savedLines } from "./tones";
import { useRecordingPage } from "./use-recording-page";
import { writtenLines } from "./written-lines";

const { live, nav, review, sessions } = commonMessagesJa;

const member = useRecordingPage();
const { desk, pressInBar, pressStart, start, stop } = member;

test("a recording that was cut off is found in the list, and goes on in the same meeting", async () => {
  await start();
  await member.voice.say(0, 1);
  await member.application.page.waitForTimeout(3000);
  member.application.process.kill("SIGKILL");
  await member.open();
  const { page } = member.application;
  await page.getByRole("link", { name: live.personalName }).first().click();
  await page.waitForURL(/resume=/);
  // The list has such a button, too, and is there for another moment.
  await page.getByRole("button", { name: live.lifecycle.finishSaved }).waitFor();
  const meeting = page.url().split("=").at(-1) as string;
  await page.getByRole("button", { name: live.lifecycle.resumeRecording }).click();
  await pressStart();
  await member.voice.say(2);
  expect(await stop()).toBe(meeting);
  expect(await writtenLines(member.application.page, meeting)).toEqual([0, 1, 2]);
});

test("whoever loses the recording to another screen is told so, and its sound is kept", async () => {
  const { page } = member.application;
  await start();
  await member.voice.say(0, 1);
  const meeting = await meetingOf(page);
  await desk.lever("recorder", { id: meeting, do: "take" });
  await page.getByText(live.lifecycle.errors.recording_control_conflict).waitFor();
  await pressInBar(live.stop);
  await page.getByRole("link", { name: nav.meetings, exact: true }).click();
  await page.getByRole("button", { name: live.lifecycle.leaveNow }).click();
  await expect.poll(() => savedLines(desk.service, meeting)).toEqual([0, 1]);
  await desk.lever("recorder", { id: meeting, do: "abandon" });
});

test("whoever leaves before all sound is sent loses none of it, and records the next meeting at once", async () => {
  const { page } = member.application;
  await start();
  const first = await meetingOf(page);
  await member.voice.say(0, 1);
  await desk.lever("fault", { path: "audio-recordings/*/parts/*", times: 9_999, cut: "before" });
  await pressInBar(live.stop);
  await page.getByText(review.postStop.savingAudio).waitFor();
  await page.getByRole("link", { name: nav.meetings, exact: true }).click();
  await page.getByRole("button", { name: live.lifecycle.leaveNow, exact: true }).click();
  await desk.endFaults();

  await start();
  await expect.poll(() => savedLines(desk.service, first)).toEqual([0, 1]);
  await member.voice.say(2);
  expect(await writtenLines(page, await stop())).toEqual([2]);
});

test("whoever leaves before the last sentences are saved finds the meeting ended, with all of them", async () => {
  const { page } = member.application;
  await start();
  const meeting = await meetingOf(page);
  await desk.lever("fault", { path: "transcript/segments", times: 9_999, status: 503 });
  await member.voice.say(0, 1);
  await pressInBar(live.stop);
  await page.getByRole("button", { name: live.completionRetry }).waitFor();
  await page.getByRole("link", { name: nav.meetings, exact: true }).click();
  await page.getByRole("button", { name: live.lifecycle.leaveNow, exact: true }).click();
  await desk.endFaults();
  const row = page.getByRole("row").filter({ has: page.locator(`a[href*="${meeting}"]`) });
  await row.getByText(sessions.sessionStatus.stopped, { exact: true }).waitFor();
  expect(await writtenLines(page, meeting)).toEqual([0, 1]);
});

test("a start that the network breaks off leaves no meeting behind", async () => {
  const { page } = member.application;
  const meetings = async (): Promise<string[]> => {
    await installPageCalls(member.application.page);
    const { sessions: rows } = await readService(member.application.page, "GET", "sessions");
    return rows.map(({ id }: { id: string }) => id);
  };
  const before = await meetings();
  for (const path of ["sessions/*/recording", "sessions/*/cancel-start"])
    await desk.lever("fault", { path, times: 9_999, cut: "before" });
  await page.getByRole("button", { name: sessions.startLive }).first().click();
  await page.locator("[role=dialog] [data-audio-start]").click();
  await page.getByText(live.lifecycle.errors.service_unreachable).waitFor();
  expect(await meetings()).toHaveLength(before.length + 1);

  member.application.process.kill("SIGKILL");
  await desk.endFaults();
  await member.open();
  await member.application.page.getByRole("navigation").first().waitFor();
  await expect.poll(meetings).toEqual(before);
});

test("a meeting that could not be ended is no saved one, and ends when it is opened again", async () => {
  const { page } = member.application;
  await start();
  await member.voice.say(0);
  await desk.lever("fault", { path: "sessions/*/end", times: 4, status: 500 });
  await pressInBar(live.stop);
  await page.getByRole("button", { name: live.completionRetry }).waitFor();
  await page.getByRole("link", { name: nav.meetings, exact: true }).click();
  await page.getByRole("link", { name: live.personalName }).first().click();
  await page.getByRole("button", { name: review.postStop.create }).waitFor();
});

test("what is typed right after the stop stays, whatever becomes of the saving", async () => {
  const { page } = member.application;
  const background = page.locator("#post-stop-context");
  await start();
  await member.voice.say(0);
  await desk.lever("fault", { path: "sessions/*/end", times: 4, status: 500, delay_ms: 500 });
  await pressInBar(live.stop);
  await background.fill("参加者：高橋");
  await page.getByRole("button", { name: live.completionRetry }).click();
  await page.waitForURL(/\/review$/);
  await page.getByText(review.postStop.savingAudio).waitFor({ state: "hidden" });
  expect(await background.inputValue()).toBe("参加者：高橋");
});

test("closing the application while it records asks, saves, and closes", async () => {
  await start();
  await member.voice.say(0);
  const closed = member.application.quit();
  await member.application.page.getByRole("button", { name: live.lifecycle.stopLeave }).click();
  expect(await closed).toBe(0);
  await member.open();
  await member.application.page.getByRole("navigation").first().waitFor();
  await installPageCalls(member.application.page);
  const { sessions: meetings } = await readService(member.application.page, "GET", "sessions");
  expect(meetings[0].recording_state).toBe("stopped");
  expect(await writtenLines(member.application.page, meetings[0].id)).toEqual([0]);
});
