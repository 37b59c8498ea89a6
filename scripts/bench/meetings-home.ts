import type { Page } from "playwright-core";
import { scroll, timeToFirstRows, timeToPaint } from "./page-times";

const ROWS = "[data-app-tour=meetings-list] tbody tr";
const TYPED = "品質会議";

/**
 * What the member feels on the meetings home, in ms, with as many meetings as the service holds. The page is signed in
 * and speaks Japanese.
 */
export const measureMeetingsHome = async (page: Page) => {
  const button = (name: string) => page.getByRole("button", { name, exact: true });
  await page.getByRole("link", { name: "フォルダ", exact: true }).click();
  const firstRows = await timeToFirstRows(page, '"sessions":[{', ROWS, () =>
    page.getByRole("link", { name: "会議", exact: true }).click(),
  );

  const sorts: number[] = [];
  for (const column of ["会議", "フォルダ", "状態"])
    sorts.push(await timeToPaint(page, "click", () => button(column).click()));

  await page.getByLabel("1ページの会議数").selectOption("50");
  const scrolling = await scroll(page, page.locator(ROWS));

  await button("絞り込み").click();
  await page.getByRole("searchbox", { name: "会議名" }).focus();
  const keys: number[] = [];
  for (const letter of TYPED)
    keys.push(await timeToPaint(page, "input", () => page.keyboard.insertText(letter)));
  await button("絞り込みを解除").click();
  await button("絞り込み").click();

  const calendar = await timeToPaint(page, "click", () => button("カレンダー").click());
  await button("リスト").click();
  return { firstRows, sort: Math.max(...sorts), filter: Math.max(...keys), calendar, ...scrolling };
};
