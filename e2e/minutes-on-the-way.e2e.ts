import { minutesProfiles } from "@rurove/api-client/minutes-profiles";
import { beforeAll, expect, test } from "vitest";
import { exampleId } from "../apps/local-service/src/store/ids";
import { commonMessagesEn } from "../apps/web/messages/en/common";
import { commonMessagesJa } from "../apps/web/messages/ja/common";
import { settingsMessagesJa } from "../apps/web/messages/ja/settings";
import { openPage } from "../workbench/application/open-page";
import { MAIN_ACCOUNT, signIn } from "../workbench/application/sign-in";
import { installPageCalls, readService } from "./page-calls";
import { useApplication } from "./use-application";

const { fileImport, live, nav, review, transcriptEdit } = commonMessagesJa;
const FAILED = exampleId("meeting", 9);
/** Its minutes are being made. */
const COLLEAGUES = exampleId("meeting", 8);
/** From a file, and not yet there */
const TRANSCRIBED = exampleId("meeting", 7);
const OTHER = exampleId("meeting", 10);
const app = useApplication();

const open = (meeting: string) => openPage(app.page, `meetings/${meeting}/review`);
const button = (name: string) => app.page.getByRole("button", { name, exact: true });
const background = () => app.page.locator("#post-stop-context");
const toMeetings = () => app.page.getByRole("link", { name: nav.meetings, exact: true }).click();

beforeAll(() => installPageCalls(app.page));

test("a meeting whose minutes failed still has what was said, also while it is tried again", async () => {
  const { page } = app;
  const { transcript } = await readService(page, "GET", `minutes/${FAILED}/review`);
  const said = page.getByText(transcript[0].text_ja);
  await open(FAILED);
  await said.waitFor();
  await button(transcriptEdit.open).waitFor();
  await app.lever("run", { id: FAILED, end: "failed", seconds: 2 });
  await button(live.completion.retryCreate).click();
  await page.getByText(live.completion.title).waitFor();
  expect(await said.count()).toBe(1);
  await page.getByText(live.generationFailed).waitFor();
});

test("so does one whose minutes somebody else has ordered", async () => {
  const { page } = app;
  const { transcript } = await readService(page, "GET", `minutes/${COLLEAGUES}/review`);
  await open(COLLEAGUES);
  await button(review.refreshStatus).waitFor();
  await app.lever("meeting", { id: COLLEAGUES, session_status: "failed" });
  await page.getByText(review.creatorOnlyDecide).waitFor();
  expect(await page.getByText(transcript[0].text_ja).count()).toBe(1);
  expect(await button(live.completion.retryCreate).count()).toBe(0);
});

test("a background that was typed is there until minutes are made of it, and only there", async () => {
  const { page } = app;
  const typed = "参加者：高橋、中村";
  await app.lever("meeting", { id: FAILED, session_status: "stopped" });
  await open(FAILED);
  await background().fill(typed);
  await toMeetings();
  await page.getByRole("row").first().waitFor();
  await open(FAILED);
  await expect.poll(() => background().inputValue()).toBe(typed);

  await page.getByRole("button", { name: settingsMessagesJa.account.title }).click();
  await page.getByLabel(settingsMessagesJa.localeLabel, { exact: true }).selectOption("en");
  await page.getByText(commonMessagesEn.review.postStop.help).waitFor();
  // The built-in templates speak the page's language, too, and still have their discussion.
  await page.getByText(minutesProfiles.en.agenda).first().waitFor();
  await page.getByText(commonMessagesEn.review.postStop.detail.label).waitFor();
  expect(await background().inputValue()).toBe(typed);

  await app.lever("session", { email: MAIN_ACCOUNT, do: "expire" });
  // Unlike a link, the address is there whoever has found out by then.
  await page.evaluate(() => {
    location.hash = "#/en/meetings";
  });
  await signIn(page);
  await open(FAILED);
  await expect.poll(() => background().inputValue()).toBe(typed);
  await open(OTHER);
  await page.getByRole("heading", { name: "新人研修 ふりかえり" }).waitFor();
  expect(await background().inputValue()).toBe("");
});

test("whoever waits elsewhere is called back, and led to what is ready", async () => {
  const { page } = app;
  const notifications = () =>
    page.evaluate(() => (window as unknown as { shown: Notification[] }).shown.map(({ title }) => title));
  await open(FAILED);
  await page.evaluate(() => {
    const shown: Notification[] = [];
    class Recorded {
      static permission = "granted";
      close() {}
      constructor(readonly title: string) {
        shown.push(this as unknown as Notification);
      }
    }
    Object.assign(window, { shown, Notification: Recorded });
  });
  await app.lever("run", { id: FAILED, end: "ready", seconds: 2 });
  await button(review.postStop.create).click();
  await page.getByText(live.completion.title).waitFor();
  await toMeetings();
  await page.getByRole("row").first().waitFor();
  await expect.poll(notifications).toEqual([live.completion.readyTitle]);

  await open(TRANSCRIBED);
  await page.getByText(fileImport.transcribingKeepOpen).waitFor();
  await toMeetings();
  await page.getByRole("row").first().waitFor();
  await app.lever("meeting", { id: TRANSCRIBED, session_status: "stopped" });
  await expect.poll(notifications).toEqual([live.completion.readyTitle, fileImport.readyTitle]);

  await page.evaluate(() =>
    (window as unknown as { shown: Notification[] }).shown[0]?.onclick?.(new Event("click")),
  );
  await button(review.approve).waitFor();
  // What went into the minutes waits for no others.
  await page.getByRole("button", { name: review.regenerate.button, exact: true }).first().click();
  expect(await background().inputValue()).toBe("参加者：高橋、中村");
});

test("whoever orders minutes that are being made elsewhere is told, and what was typed here waits", async () => {
  const { page } = app;
  await open(OTHER);
  await background().fill("こちらの背景");
  await app.lever("run", { id: OTHER, end: "ready", seconds: 4 });
  await readService(page, "POST", `sessions/${OTHER}/end`, { preset: "standard", context: "別の画面の背景" });
  await button(review.postStop.create).click();
  await page.getByText(live.completion.overtaken).waitFor();
  await button(review.approve).waitFor();
  await page.getByRole("button", { name: review.regenerate.button, exact: true }).first().click();
  await expect.poll(() => background().inputValue()).toBe("こちらの背景");
});
