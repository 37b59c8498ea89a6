import { randomUUID } from "node:crypto";
import { join } from "node:path";
import { setTimeout as sleep } from "node:timers/promises";
import type { Page } from "playwright-core";
import { expect, test } from "vitest";
import { formatRecordingTime } from "../apps/web/lib/format-recording-time";
import { commonMessagesJa } from "../apps/web/messages/ja/common";
import { signIn } from "../workbench/application/sign-in";
import { kill } from "./crash-and-kill";
import { meetingOf, openRecording, pressStart } from "./open-recording";
import { installPageCalls, readService } from "./page-calls";
import { useFreshDesk } from "./use-fresh-desk";
import { writtenLines } from "./written-lines";

const { audioPlayback, live, review } = commonMessagesJa;
const fresh = useFreshDesk();

/** More than a breath. */
const AWAY_MS = 5000;

interface Said {
  text_ja: string;
  t_start_ms: number;
}

const pressInBar = (page: Page, name: string) =>
  page.locator("[data-live-transport]").getByRole("button", { name, exact: true }).click();
const inState = (page: Page, state: string) => page.locator(`[data-live-transport=${state}]`).waitFor();

test("what is said has one time, and only what nobody has recorded is missing", async () => {
  const { desk, voice } = fresh;
  const first = await openRecording(desk, voice.env);
  const meeting = await meetingOf(first.page);
  await voice.say(0);
  // Somebody goes on speaking while another one has paused.
  const speaking = voice.say(1);
  await sleep(400);
  await pressInBar(first.page, live.pause);
  await speaking;
  await sleep(AWAY_MS);
  await pressInBar(first.page, live.resume);
  await inState(first.page, "recording");
  await voice.say(1, 2);

  await desk.lever("recorder", { id: meeting, do: "take" });
  await inState(first.page, "interrupted");
  await desk.lever("recorder", { id: meeting, do: "silence" });
  await sleep(AWAY_MS);
  await pressInBar(first.page, live.resume);
  await inState(first.page, "recording");
  await voice.say(3);
  await expect.poll(() => writtenLines(first.page, meeting)).toEqual([0, 1, 2, 3]);

  const reopen = await kill(first, fresh);
  await desk.lever("recorder", { id: meeting, do: "silence" });
  const second = await desk.open({ env: voice.env, profile: join(desk.folder, randomUUID()) });
  await signIn(second.page);
  await second.page.locator(`a[href*="${meeting}"]`).first().click();
  await second.page.getByRole("button", { name: live.lifecycle.resumeRecording, exact: true }).click();
  await pressStart(second.page);
  await voice.say(4);
  await pressInBar(second.page, live.stop);
  await second.page.waitForURL(/\/review$/);
  await second.page.getByText(review.postStop.savingAudio).waitFor({ state: "hidden" });
  await second.quit();

  // The first computer still has what it has recorded last.
  const page = await reopen();
  await page.goto(page.url().replace(/#.*/, `#/ja/meetings/${meeting}/review`));
  const missing = page.getByText(audioPlayback.missing.split("}")[1] as string);
  const [interrupted, resumed, killed, takenOver, ...others] =
    (await missing.innerText()).match(/[\d:]+/g) ?? [];
  await installPageCalls(page);
  const { transcript } = await readService(page, "GET", `minutes/${meeting}/review`);
  const place = page.getByRole("slider", { name: audioPlayback.seek });
  const times: string[] = [];
  for (const { text_ja, t_start_ms } of transcript as Said[]) {
    times.push(formatRecordingTime(t_start_ms));
    await page.getByText(text_ja).first().click();
    await expect.poll(() => place.getAttribute("aria-valuetext")).toBe(times.at(-1));
  }
  const inOrder = [...times.slice(0, 3), interrupted, resumed, times[3], killed, takenOver, times[4]];
  expect(inOrder).toEqual(inOrder.toSorted());
  expect(others).toEqual([]);
});
