import { setTimeout as sleep } from "node:timers/promises";
import type { Page } from "playwright-core";
import { commonMessagesJa } from "../../apps/web/messages/ja/common";
import type { Application, Desk } from "../../workbench/application/desk";
import { withBareList } from "./bare-list";
import { scroll, timeToFirstRows, timeToPaint, watchFrames } from "./page-times";

const { nav, sessions } = commonMessagesJa;
const ROWS = "[data-app-tour=meetings-list] tbody tr";
const TYPED = "品質会議";
const READ_ANEW_MS = 2000;

/** One letter after the other, as they come from a keyboard. */
const slowestKey = async (page: Page): Promise<number> => {
  await page.getByRole("searchbox").last().focus();
  const keys: number[] = [];
  for (const letter of TYPED)
    keys.push(await timeToPaint(page, "input", () => page.keyboard.insertText(letter)));
  return Math.max(...keys);
};

/** What the member feels on the meetings home, in ms. The page is signed in and speaks Japanese. */
const measureApplication = async (page: Page) => {
  const button = (name: string) => page.getByRole("button", { name, exact: true });
  await page.getByRole("link", { name: nav.projects, exact: true }).click();
  const firstRows = await timeToFirstRows(page, '"sessions":[{', ROWS, () =>
    page.getByRole("link", { name: nav.meetings, exact: true }).click(),
  );

  const sorts: number[] = [];
  for (const column of [sessions.columnSession, sessions.columnProject, sessions.columnMinutes])
    sorts.push(await timeToPaint(page, "click", () => button(column).click()));

  await page.getByLabel(sessions.meetingsPerPage).selectOption("50");
  const scrolling = await scroll(page, page.locator(ROWS));

  const whileReadAnew = await watchFrames(page, async () => {
    await page.evaluate(() => dispatchEvent(new Event("focus")));
    await sleep(READ_ANEW_MS);
  });

  await button(sessions.filtersLabel).click();
  const key = await slowestKey(page);
  await button(sessions.clearFilters).click();
  await button(sessions.filtersLabel).click();

  const calendar = await timeToPaint(page, "click", () => button(sessions.calendar.calendar).click());
  await button(sessions.calendar.list).click();
  return {
    firstRows,
    sort: Math.max(...sorts),
    key,
    calendar,
    readAnew: Math.max(...whileReadAnew),
    ...scrolling,
  };
};

const measureBareList = async (page: Page) => {
  const sort = await timeToPaint(page, "click", () => page.getByRole("button").click());
  const scrolling = await scroll(page, page.getByRole("row"));
  return { sort, key: await slowestKey(page), ...scrolling };
};

/** With so many meetings, and right afterwards a bare page with as many lines. */
export const measureMeetingsHome = async (desk: Desk, { page }: Application, count: number) => {
  await desk.lever("meetings", { count });
  return {
    home: await measureApplication(page),
    bare: await withBareList(desk.display, count, measureBareList),
  };
};
