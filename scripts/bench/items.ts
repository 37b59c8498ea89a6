import type { Page } from "playwright-core";
import { commonMessagesJa } from "../../apps/web/messages/ja/common";
import type { Application, Desk } from "../../workbench/application/desk";
import { openPage } from "../../workbench/application/open-page";
import { timeToOtherRows } from "./page-times";

const { items } = commonMessagesJa;
const ROWS = "[data-app-tour=items-results] li";
/** One in nine has no approved minutes, and each of the others one item. */
const MEETINGS_PER_ITEM = 9 / 8;

/** What the member waits for in the list of all items, in ms. The page is signed in and speaks Japanese. */
export const measureItems = async (desk: Desk, { page }: Application, count: number) => {
  await desk.lever("meetings", { count: Math.ceil(count * MEETINGS_PER_ITEM) });
  await openPage(page, "items");
  await page.locator(ROWS).first().waitFor();
  const press = (name: string) => page.getByRole("button", { name, exact: true }).click();

  const filters: number[] = [];
  for (const type of ["risk", "decision", "task"] as const)
    filters.push(await timeToOtherRows(page, ROWS, () => press(items.type[type])));
  filters.push(await timeToOtherRows(page, ROWS, () => press(items.tab.all)));
  const pages: number[] = [];
  for (let turn = 0; turn < 3; turn += 1)
    pages.push(await timeToOtherRows(page, ROWS, () => press(items.next)));
  return { filter: Math.max(...filters), page: Math.max(...pages), back: await slowestReturn(page) };
};

const slowestReturn = async (page: Page): Promise<number> => {
  const times: number[] = [];
  for (let turn = 0; turn < 3; turn += 1) {
    await page.locator(ROWS).nth(turn).getByRole("link").click();
    await page.locator(ROWS).first().waitFor({ state: "detached" });
    await page.locator("[data-item]").first().waitFor();
    times.push(await timeToOtherRows(page, ROWS, () => page.keyboard.press("Alt+ArrowLeft")));
  }
  return Math.max(...times);
};
