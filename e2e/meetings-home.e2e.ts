import type { Locator, Page } from "playwright-core";
import { expect, test, vi } from "vitest";
import { commonMessagesEn } from "../apps/web/messages/en/common";
import { commonMessagesJa } from "../apps/web/messages/ja/common";
import { settingsMessagesJa } from "../apps/web/messages/ja/settings";
import { signIn } from "../workbench/application/sign-in";
import { useDesk } from "./use-application";

const desk = useDesk();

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

test("a column's edge follows the pointer, and another view keeps its controls in sight", async () => {
  const { page, quit } = await desk.open();
  await page.setViewportSize({ width: 1366, height: 768 });
  const { resizeColumn, columnProject, calendar } = commonMessagesEn.sessions;
  const edge = page.getByRole("separator", { name: resizeColumn.replace("{column}", columnProject) });
  const placeOf = async (target: Locator) => {
    const { x, y, width, height } = (await target.boundingBox()) ?? { x: 0, y: 0, width: 0, height: 0 };
    return { x: x + width / 2, y: y + height / 2 };
  };
  await edge.waitFor();
  const { x, y } = await placeOf(edge);
  await page.mouse.move(x, y);
  await page.mouse.down();
  await page.mouse.move(x + 50, y);
  await page.mouse.up();
  // Widths that nobody has set are no whole pixels.
  expect(Math.abs((await placeOf(edge)).x - (x + 50))).toBeLessThan(2);

  const main = page.getByRole("main");
  await main.evaluate((scroller) => scroller.scrollTo(0, 150));
  await button(page, calendar.calendar).click();
  await button(page, calendar.prevMonth).waitFor();
  const top = (await main.boundingBox())?.y;
  await vi.waitFor(async () =>
    expect((await placeOf(button(page, calendar.list))).y).toBeGreaterThan(top ?? 0),
  );
  expect(await quit()).toBe(0);
});
