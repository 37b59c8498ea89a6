import type { Page } from "playwright-core";
import { afterAll, beforeAll, expect, test } from "vitest";
import { commonMessagesEn } from "../apps/web/messages/en/common";
import { commonMessagesJa } from "../apps/web/messages/ja/common";
import { settingsMessagesJa } from "../apps/web/messages/ja/settings";
import { type Desk, prepareDesk } from "./desk";
import { signIn } from "./sign-in";

let desk: Desk;
beforeAll(async () => {
  desk = await prepareDesk();
});
afterAll(() => desk.dispose());

const text = commonMessagesJa.sessions;
const OLD_TITLE = "仕入先との価格相談";
const NEW_TITLE = "仕入先との価格相談（再調整）";

const button = (page: Page, name: string) => page.getByRole("button", { name, exact: true });
const inDialog = (page: Page, name: string) => page.getByRole("dialog").getByRole("button", { name });
const chooseFromMenu = async (page: Page, title: string, entry: string) => {
  await button(page, text.menuLabel.replace("{title}", title)).click();
  await page.getByRole("menuitem", { name: entry }).click();
};

test("a member finds, renames, deletes and restores a meeting; view, language and title outlive a restart", async () => {
  const first = await desk.open();
  const { page } = first;
  await signIn(page);
  const meeting = (title: string) => page.getByRole("link", { name: title, exact: true });

  await button(page, text.filtersLabel).click();
  await page.getByRole("searchbox", { name: text.filterSearch }).fill("仕入先");
  await meeting(OLD_TITLE).waitFor();
  expect(await page.getByRole("row").count()).toBe(2);

  await chooseFromMenu(page, OLD_TITLE, text.rename);
  await page.getByLabel(text.meetingTitle).fill(NEW_TITLE);
  await page.keyboard.press("Enter");
  await meeting(NEW_TITLE).waitFor();

  await chooseFromMenu(page, NEW_TITLE, text.delete);
  await inDialog(page, text.delete).click();
  await page.getByText(text.noResults).waitFor();
  await button(page, text.trash).click();
  await page.getByRole("row", { name: NEW_TITLE }).getByRole("button", { name: text.restore }).click();
  await inDialog(page, text.restore).click();
  await page.getByText(text.restoreSuccess).waitFor();
  await page.getByRole("button", { name: text.allMeetings }).click();
  await meeting(NEW_TITLE).waitFor();

  await button(page, text.calendar.calendar).click();
  await button(page, text.calendar.prevMonth).waitFor();
  await page.getByRole("button", { name: settingsMessagesJa.account.title }).click();
  await page.getByLabel(settingsMessagesJa.localeLabel).selectOption("en");
  await button(page, commonMessagesEn.sessions.calendar.prevMonth).waitFor();
  expect(await first.quit()).toBe(0);

  const second = await desk.open();
  await button(second.page, commonMessagesEn.sessions.calendar.prevMonth).waitFor();
  await button(second.page, commonMessagesEn.sessions.calendar.list).click();
  await second.page.getByRole("link", { name: NEW_TITLE, exact: true }).waitFor();
  expect(await second.quit()).toBe(0);
});
