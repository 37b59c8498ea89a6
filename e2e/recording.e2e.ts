import { expect, test } from "vitest";
import { commonMessagesJa } from "../apps/web/messages/ja/common";
import { MAIN_ACCOUNT, signIn } from "../workbench/application/sign-in";
import { installPageCalls, readService } from "./page-calls";
import { useRecordingPage } from "./use-recording-page";
import { writtenLines } from "./written-lines";

const { auth, live, sessions, transcriptEdit, transcriptMarks } = commonMessagesJa;

const member = useRecordingPage();
const { desk, inState, pressInBar, pressStart, start, stop } = member;

test("everything that was said between start and stop is in the transcript, whatever the network did", async () => {
  await start();
  await member.voice.say(0, 1);
  expect(await member.voice.isMicrophoneOpen()).toBe(true);
  await pressInBar(live.pause);
  await inState("paused");
  await expect.poll(member.voice.isMicrophoneOpen).toBe(false);
  await member.voice.say(10);
  await pressInBar(live.resume);
  await inState("recording");
  await member.voice.say(2);

  await desk.lever("speech", { refuse_ms: 8000 });
  await desk.lever("speech", { close: 1006 });
  await inState("reconnecting");
  await member.voice.say(3, 5);
  await inState("recording");
  await member.voice.say(6);
  expect(await writtenLines(member.application.page, await stop())).toEqual([0, 1, 2, 3, 4, 5, 6]);
  // Misheard words can be put right before the minutes are made.
  await member.application.page.getByRole("button", { name: transcriptEdit.open, exact: true }).waitFor();
});

test("what is said while the translation is switched on and off is in the transcript", async () => {
  const { page } = member.application;
  await start();
  const speaking = member.voice.say(0, 4);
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
  const requests = await desk.requests();
  return requests.filter(({ method, path }) => method === "POST" && path.endsWith("/sessions")).length;
};

test("what is said right after the button was pressed is in the transcript, however slow the service is", async () => {
  await desk.lever("fault", { method: "POST", path: "sessions", times: 1, delay_ms: 4000 });
  await member.application.page.getByRole("button", { name: sessions.startLive }).first().click();
  const before = await meetingsAskedFor();
  const starting = pressStart();
  // Nobody can see when the microphone is open, but the meeting is only asked for once it is.
  await expect.poll(meetingsAskedFor).toBe(before + 1);
  await member.voice.say(0);
  await starting;
  await member.voice.say(1);
  expect(await writtenLines(member.application.page, await stop())).toEqual([0, 1]);
});

test("a name goes on being typed when the recording begins, and becomes the meeting's", async () => {
  const { page } = member.application;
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
  await member.voice.say(0);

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

test("a recording outlives its session: everything said and marked is there after signing in again", async () => {
  const { page } = member.application;
  const signInAgain = page.getByRole("button", { name: auth.signIn, exact: true });
  const expire = () => desk.lever("session", { email: MAIN_ACCOUNT, do: "expire" });
  await start();
  await member.voice.say(0);
  await expire();
  await signInAgain.waitFor();
  await page.getByText(/^0番目/).hover();
  await page.getByRole("button", { name: transcriptMarks.mark, exact: true }).click();
  await member.voice.say(1, 2);
  await signInAgain.click();
  await signIn(page);
  await member.voice.say(3);

  // Once more, and this time nobody signs in before the meeting is over.
  await expire();
  await signInAgain.waitFor();
  await member.voice.say(4);
  await pressInBar(live.stop);
  const retry = page.getByRole("button", { name: live.completionRetry, exact: true });
  await retry.waitFor();
  await signInAgain.click();
  await signIn(page);
  // A busy computer takes the lost session for a lost network first, and then it goes on by itself.
  await Promise.race([retry.click(), page.waitForURL(/\/review$/)]);
  await page.waitForURL(/\/review$/);
  const meeting = page.url().split("/").at(-2) as string;
  expect(await writtenLines(page, meeting)).toEqual([0, 1, 2, 3, 4]);
  const marks = () => readService(page, "GET", `transcript/sessions/${meeting}/marks`);
  await expect.poll(marks).toMatchObject({ marks: [{ text_original: expect.stringMatching(/^0番目/) }] });
});
