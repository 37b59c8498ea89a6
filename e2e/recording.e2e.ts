import { afterAll, beforeAll, beforeEach, expect, test } from "vitest";
import { ACTIVE_RECORDING_KEY } from "../apps/web/lib/active-recording";
import { commonMessagesJa } from "../apps/web/messages/ja/common";
import type { Application } from "../workbench/application/desk";
import { MAIN_ACCOUNT, signIn } from "../workbench/application/sign-in";
import { installPageCalls, readService } from "./page-calls";
import { startVoice } from "./start-voice";
import { savedLines } from "./tones";
import { useDesk } from "./use-application";
import { listenForTones, writtenLines } from "./written-lines";

const { auth, live, nav, review, sessions, transcriptEdit } = commonMessagesJa;

const desk = useDesk();
let voice: Awaited<ReturnType<typeof startVoice>>;
let application: Application;

beforeAll(async () => {
  voice = await startVoice(desk.folder);
  await listenForTones(desk);
  application = await desk.open({ env: voice.env });
  await signIn(application.page);
});
beforeEach(async () => {
  const { page } = application;
  // Until then a page that has recorded asks before it is left.
  await page.getByText(review.postStop.savingAudio).waitFor({ state: "hidden" });
  await page.goto(page.url().replace(/#.*/, "#/ja/meetings"));
});
afterAll(() => voice.end());

const inState = (state: string) => application.page.locator(`[data-live-transport=${state}]`).waitFor();
/** The start button stands in a dialog: members of any patience may press it twice. */
const start = async () => {
  await application.page.getByRole("button", { name: sessions.startLive }).first().click();
  await pressStart();
};
const pressStart = async () => {
  await application.page.locator("[role=dialog] [data-audio-start]").dblclick();
  await inState("recording");
};
/** Gives the meeting's id. */
const stop = async () => {
  await pressInBar(live.stop);
  await application.page.waitForURL(/\/review$/);
  return application.page.url().split("/").at(-2) as string;
};
const pressInBar = (name: string) =>
  application.page.locator("[data-live-transport]").getByRole("button", { name, exact: true }).click();

test("everything that was said between start and stop is in the transcript, whatever the network did", async () => {
  await start();
  await voice.say(0, 1);
  expect(await voice.isMicrophoneOpen()).toBe(true);
  await pressInBar(live.pause);
  await inState("paused");
  await expect.poll(voice.isMicrophoneOpen).toBe(false);
  await voice.say(10);
  await pressInBar(live.resume);
  await inState("recording");
  await voice.say(2);

  await desk.lever("speech", { refuse_ms: 8000 });
  await desk.lever("speech", { close: 1006 });
  await inState("reconnecting");
  await voice.say(3, 5);
  await inState("recording");
  await voice.say(6);
  expect(await writtenLines(application.page, await stop())).toEqual([0, 1, 2, 3, 4, 5, 6]);
  // Misheard words can be put right before the minutes are made.
  await application.page.getByRole("button", { name: transcriptEdit.open, exact: true }).waitFor();
});

test("what is said while the translation is switched on and off is in the transcript", async () => {
  const { page } = application;
  await start();
  const speaking = voice.say(0, 4);
  for (let presses = 0; presses < 4; presses += 1) {
    // In the middle of one sentence, and of the next
    await page.waitForTimeout(1200);
    await page.getByRole("switch", { name: live.translateToggle }).click();
    await page.keyboard.press("Escape");
  }
  await speaking;
  expect(await writtenLines(page, await stop())).toEqual([0, 1, 2, 3, 4]);
});

/** So far, answered or not. */
const meetingsAskedFor = async (): Promise<number> => {
  const { requests } = await fetch(`${desk.service}/_control/log`).then((answer) => answer.json());
  return requests.filter(
    ({ method, path }: { method: string; path: string }) => method === "POST" && path.endsWith("/sessions"),
  ).length;
};

test("what is said right after the button was pressed is in the transcript, however slow the service is", async () => {
  await desk.lever("fault", { method: "POST", path: "sessions", times: 1, delay_ms: 4000 });
  await application.page.getByRole("button", { name: sessions.startLive }).first().click();
  const before = await meetingsAskedFor();
  const starting = pressStart();
  // Nobody can see when the microphone is open, but the meeting is only asked for once it is.
  await expect.poll(meetingsAskedFor).toBe(before + 1);
  await voice.say(0);
  await starting;
  await voice.say(1);
  expect(await writtenLines(application.page, await stop())).toEqual([0, 1]);
});

test("a recording that was cut off is found in the list, and goes on in the same meeting", async () => {
  await start();
  await voice.say(0, 1);
  await application.page.waitForTimeout(3000);
  application.process.kill("SIGKILL");
  application = await desk.open({ env: voice.env });
  const { page } = application;
  await page.getByRole("link", { name: live.personalName }).first().click();
  await page.waitForURL(/resume=/);
  // The list has such a button, too, and is there for another moment.
  await page.getByRole("button", { name: live.lifecycle.finishSaved }).waitFor();
  const meeting = page.url().split("=").at(-1) as string;
  await page.getByRole("button", { name: live.lifecycle.resumeRecording }).click();
  await pressStart();
  await voice.say(2);
  expect(await stop()).toBe(meeting);
  expect(await writtenLines(application.page, meeting)).toEqual([0, 1, 2]);
});

test("a name goes on being typed when the recording begins, and becomes the meeting's", async () => {
  const { page } = application;
  await desk.lever("fault", { path: "glossary/sessions/*", times: 1, delay_ms: 3000 });
  await page.getByRole("button", { name: sessions.startLive }).first().click();
  await page.locator("[role=dialog] [data-audio-start]").click();
  await page.getByRole("button", { name: live.titleEdit }).click();
  await page.keyboard.press("Control+A");
  await page.keyboard.type("Weekly ");
  await inState("recording");
  await page.keyboard.type("review");
  await page.keyboard.press("Enter");
  await page.getByRole("heading", { name: "Weekly review" }).waitFor();
  await voice.say(0);

  // Once more, and this time the recording is over before the service has the name.
  await desk.lever("fault", { method: "PATCH", path: "sessions/*", times: 1, delay_ms: 2000 });
  await page.getByRole("button", { name: live.titleEdit }).click();
  await page.keyboard.press("End");
  await page.keyboard.type(" 2");
  await page.keyboard.press("Enter");
  const meeting = await stop();
  await page.getByRole("heading", { name: "Weekly review 2" }).waitFor();
  await installPageCalls(page);
  expect((await readService(page, "GET", `minutes/${meeting}/review`)).session.title).toBe("Weekly review 2");
});

test("a recording outlives its session: everything said is there after signing in again", async () => {
  const { page } = application;
  const signInAgain = page.getByRole("button", { name: auth.signIn, exact: true });
  const expire = () => desk.lever("session", { email: MAIN_ACCOUNT, do: "expire" });
  await start();
  await voice.say(0);
  await expire();
  await signInAgain.waitFor();
  await voice.say(1, 2);
  await signInAgain.click();
  await signIn(page);
  await voice.say(3);

  // Once more, and this time nobody signs in before the meeting is over.
  await expire();
  await signInAgain.waitFor();
  await voice.say(4);
  await pressInBar(live.stop);
  const retry = page.getByRole("button", { name: live.completionRetry, exact: true });
  await retry.waitFor();
  await signInAgain.click();
  await signIn(page);
  await retry.click();
  await page.waitForURL(/\/review$/);
  expect(await writtenLines(page, page.url().split("/").at(-2) as string)).toEqual([0, 1, 2, 3, 4]);
});

test("whoever loses the recording to another screen is told so, and its sound is kept", async () => {
  const { page } = application;
  await start();
  await voice.say(0, 1);
  const meeting = await page.evaluate((key) => sessionStorage[key], ACTIVE_RECORDING_KEY);
  await desk.lever("recorder", { id: meeting, do: "take" });
  await page.getByText(live.lifecycle.errors.recording_control_conflict).waitFor();
  await pressInBar(live.stop);
  await page.getByRole("link", { name: nav.meetings, exact: true }).click();
  await page.getByRole("button", { name: live.lifecycle.leaveWithoutTranscript }).click();
  await expect.poll(() => savedLines(desk.service, meeting)).toEqual([0, 1]);
  await desk.lever("recorder", { id: meeting, do: "abandon" });
});

test("a meeting that could not be ended is no saved one, and ends when it is opened again", async () => {
  const { page } = application;
  await start();
  await voice.say(0);
  await desk.lever("fault", { path: "sessions/*/end", times: 2, status: 500 });
  await pressInBar(live.stop);
  await page.getByRole("button", { name: live.completionRetry }).waitFor();
  await page.getByRole("link", { name: nav.meetings, exact: true }).click();
  await page.getByRole("link", { name: live.personalName }).first().click();
  await page.getByRole("button", { name: review.postStop.create }).waitFor();
});

test("what is typed right after the stop stays, whatever becomes of the saving", async () => {
  const { page } = application;
  const background = page.locator("#post-stop-context");
  await start();
  await voice.say(0);
  await desk.lever("fault", { path: "sessions/*/end", times: 2, status: 500, delay_ms: 1000 });
  await pressInBar(live.stop);
  await background.fill("参加者：高橋");
  await page.getByRole("button", { name: live.completionRetry }).click();
  await page.waitForURL(/\/review$/);
  await page.getByText(review.postStop.savingAudio).waitFor({ state: "hidden" });
  expect(await background.inputValue()).toBe("参加者：高橋");
});

test("closing the application while it records asks, saves, and closes", async () => {
  await start();
  await voice.say(0);
  const closed = application.quit();
  await application.page.getByRole("button", { name: live.lifecycle.stopLeave }).click();
  expect(await closed).toBe(0);
  application = await desk.open({ env: voice.env });
  await application.page.getByRole("navigation").first().waitFor();
  await installPageCalls(application.page);
  const { sessions: meetings } = await readService(application.page, "GET", "sessions");
  expect(meetings[0].recording_state).toBe("stopped");
  expect(await writtenLines(application.page, meetings[0].id)).toEqual([0]);
});
