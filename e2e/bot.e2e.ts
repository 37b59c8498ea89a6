import { beforeAll, expect, test } from "vitest";
import { exampleId } from "../apps/local-service/src/store/ids";
import { commonMessagesJa } from "../apps/web/messages/ja/common";
import { orgAdminMessagesJa } from "../apps/web/messages/ja/org-admin";
import { openPage } from "../workbench/application/open-page";
import { MAIN_ACCOUNT, signIn } from "../workbench/application/sign-in";
import { installPageCalls, readService } from "./page-calls";
import { useApplication } from "./use-application";

const { live, meetingBot, pageStatus, review } = commonMessagesJa;
const { nudgeMinutes, quota } = orgAdminMessagesJa.memberSeat;
const BOT = exampleId("meeting", 11);
const app = useApplication();

const open = (path: string) => openPage(app.page, `meetings/${path}`);
const countMeetings = async () => (await readService(app.page, "GET", "sessions")).sessions.length;
const invite = () => app.page.getByRole("button", { name: meetingBot.invite, exact: true }).click();

beforeAll(() => installPageCalls(app.page));

test("a bot's meeting goes on over a broken stream, each sentence once", async () => {
  const { page } = app;
  await open(`${BOT}/bot`);
  await page.getByText(meetingBot.live.stateRecording).first().waitFor();
  const say = (text: string) => app.lever("bot", { id: BOT, do: "say", text });
  await say("その一。");
  await page.getByText("その一。").waitFor();

  await app.lever("fault", { path: "sessions/bots/*/live", times: 2, status: 503 });
  await app.lever("stream", { id: BOT, do: "end" });
  await page.getByText(meetingBot.live.viewerReconnecting).waitFor();
  await say("その二。");
  await page.getByText(meetingBot.live.reconnected).waitFor();
  await say("その三。");
  await page.getByText("その三。").waitFor();
  for (const text of ["その一。", "その二。", "その三。"]) expect(await page.getByText(text).count()).toBe(1);

  await page.getByRole("button", { name: meetingBot.live.leave }).click();
  await page.getByRole("button", { name: meetingBot.live.leaveConfirm, exact: true }).click();
  await page.waitForURL(`**/${BOT}/review`);
  expect((await readService(page, "GET", `sessions/bots/${BOT}`)).stop_requested).toBe(true);
});

test("a wrong link is named; an invitation whose answer was lost brings one bot", async () => {
  const { page } = app;
  await open("new?source=meeting-bot");
  const link = page.getByLabel(meetingBot.link);
  await link.fill("https://example.com/meeting");
  await invite();
  await page.getByText(meetingBot.invalidLink).waitFor();

  await link.fill("https://meet.google.com/hzk-wqrn-dvt");
  await page.getByLabel(live.fieldTitle).fill("価格の相談");
  await app.lever("fault", { path: "sessions/bots", method: "POST", times: 2, cut: "after" });
  await invite();
  await page.getByText(meetingBot.uncertain).waitFor();
  const before = await countMeetings();
  // Many look at their meetings first, whether it is there.
  await openPage(page, "meetings");
  await page.getByRole("row").first().waitFor();
  await open("new?source=meeting-bot");
  expect(await link.inputValue()).toBe("");
  await link.fill("https://meet.google.com/hzk-wqrn-dvt");
  await page.getByText(meetingBot.uncertain).waitFor();
  await link.press("Enter");
  await page.waitForURL(/\/bot$/);
  await page.getByText(meetingBot.live.stateWaiting).first().waitFor();
  expect(await countMeetings()).toBe(before);

  const [, id] = /meetings\/([^/]+)\/bot$/.exec(page.url()) ?? [];
  await app.lever("bot", { id, do: "refuse" });
  await page.getByText(meetingBot.notAdmitted).waitFor();
  await page.getByRole("link", { name: meetingBot.inviteAgain }).click();
  await page.getByLabel(meetingBot.link).waitFor();
  expect(await link.inputValue()).toBe("https://meet.google.com/hzk-wqrn-dvt");
  expect(await page.getByLabel(live.fieldTitle).inputValue()).toBe("価格の相談");
  await invite();
  await page.getByText(meetingBot.live.stateWaiting).first().waitFor();
  expect(await countMeetings()).toBe(before + 1);
});

test("an invitation that is answered late takes nobody from the next form", async () => {
  const { page } = app;
  await open("new?source=meeting-bot");
  await page.getByLabel(meetingBot.link).fill("https://meet.google.com/hzk-wqrn-dvt");
  await app.lever("fault", { path: "sessions/bots", method: "POST", delay_ms: 2000 });
  const before = await countMeetings();
  await invite();
  await open("new?source=upload-audio");
  // The form before it has a title as well.
  await page.locator("input[type=file]").waitFor({ state: "attached" });
  const title = page.getByLabel(live.fieldTitle);
  await title.fill("展示会の録音");
  await expect.poll(countMeetings).toBe(before + 1);
  // The answer to the invitation is here before the next one.
  await countMeetings();
  expect(await title.inputValue()).toBe("展示会の録音");
  // Nothing is left that the next test would be asked about.
  await title.fill("");
});

test("an invitation outlives a session that has run out", async () => {
  const { page } = app;
  await open("new?source=meeting-bot");
  const link = page.getByLabel(meetingBot.link);
  await link.fill("https://meet.google.com/hzk-wqrn-dvt");
  // Any other request would find out first, and take the button away.
  await app.lever("fault", { path: "sessions/bots", method: "POST", delay_ms: 2000 });
  await invite();
  await app.lever("session", { email: MAIN_ACCOUNT, do: "expire" });
  await signIn(page);
  expect(await link.inputValue()).toBe("https://meet.google.com/hzk-wqrn-dvt");
  await invite();
  await page.waitForURL(/\/bot$/);
});

test("whoever presses on before the bot's page is there has sent one bot, and gets an empty form", async () => {
  const { page } = app;
  const link = page.getByLabel(meetingBot.link);
  await open("new?source=meeting-bot");
  await link.fill("https://meet.google.com/hzk-wqrn-dvt");
  const before = await countMeetings();
  await app.lever("fault", { path: "sessions/bots/*", method: "GET", delay_ms: 3000 });
  await invite();
  await page.waitForURL(/\/bot$/);
  await link.press("Enter");
  await open("new?source=meeting-bot");
  await expect.poll(() => link.inputValue()).toBe("");
  expect(await countMeetings()).toBe(before + 1);
});

test.each([403, 404])("a bot that the member may not see (%i) is no page", async (status) => {
  const { page } = app;
  const id = exampleId("meeting", 15);
  await open("new");
  await app.lever("fault", { path: `sessions/bots/${id}`, times: 9, status });
  await open(`${id}/bot`);
  await page.getByText(pageStatus.notFoundTitle).waitFor();
});

test("what is left stands where a bot is sent off, and under the start button of a narrow window", async () => {
  const { page } = app;
  const left = { stt_used: 860, stt_quota: 1000, credit_used: 8, credit_quota: 200 };
  await app.lever("member", { email: MAIN_ACCOUNT, quota: left });
  await open("new?source=meeting-bot");
  await page.getByText(nudgeMinutes.replace("{percent}", "86")).waitFor();

  await page.setViewportSize({ width: 390, height: 844 });
  await open("new");
  await page.getByText(quota.line.replace("{minutes}", "140").replace("{credits}", "192")).waitFor();
});

test("another try with what a bot has heard leads to its transcript by itself", async () => {
  const { page } = app;
  await open("new?source=meeting-bot");
  await page.getByLabel(meetingBot.link).fill("https://meet.google.com/hzk-wqrn-dvt");
  await invite();
  await page.waitForURL(/\/bot$/);
  const [, id] = /meetings\/([^/]+)\/bot$/.exec(page.url()) ?? [];
  await app.lever("bot", { id, do: "admit" });
  await app.lever("bot", { id, do: "say", text: "その一。" });
  await app.lever("bot", { id, do: "fail" });
  await page.waitForURL(`**/${id}/review`);
  await page.getByRole("button", { name: meetingBot.retry }).click();
  await page.getByRole("heading", { name: review.postStop.title }).waitFor();
});
