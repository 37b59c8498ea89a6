import { expect, test } from "vitest";
import { commonMessagesJa } from "../apps/web/messages/ja/common";
import { openPage } from "../workbench/application/open-page";
import { useApplication } from "./use-application";

const { items, savedItems } = commonMessagesJa;
const app = useApplication();

const button = (name: string) => app.page.getByRole("button", { name, exact: true });
const rows = () => app.page.locator("[data-app-tour=items-results] li");
const address = () => app.page.evaluate(() => location.hash);
const scrolled = () => app.page.locator("main").evaluate((page) => Math.round(page.scrollTop));
/** The address is ahead of the rows. */
const rowsOf = async (part: string) => {
  await expect.poll(address).toContain(part);
  await app.page.locator("[data-app-tour=items-results][aria-busy=false]").waitFor();
};
const back = () => app.page.keyboard.press("Alt+ArrowLeft");

test("whoever reads an item in its minutes comes back to the filter, the page and the place", async () => {
  await openPage(app.page, "items");
  await app.page.getByRole("searchbox", { name: items.searchLabel }).fill("る");
  await button(items.searchAction).click();
  await rowsOf("q=");
  await button(items.next).click();
  await rowsOf("offset=20");

  const last = rows().last().getByRole("link");
  const title = (await last.textContent()) ?? "";
  await last.scrollIntoViewIfNeeded();
  const [where, place] = [await address(), await scrolled()];
  await last.click();
  // The very item, chosen in its minutes
  await app.page.getByRole("button", { name: title, pressed: true }).waitFor();

  await back();
  await expect.poll(address).toBe(where);
  await rows().last().getByRole("link", { name: title }).waitFor();
  await expect.poll(scrolled).toBe(place);
  expect(await app.page.getByRole("searchbox", { name: items.searchLabel }).inputValue()).toBe("る");

  await back();
  await expect.poll(address).not.toContain("offset");
  await expect.poll(() => rows().count()).toBe(20);
});

test("an item that is saved in the list is saved in its minutes", async () => {
  await openPage(app.page, "items?tab=decision");
  await rowsOf("tab=decision");
  const row = rows()
    .filter({ has: button(savedItems.save) })
    .first();
  const title = (await row.getByRole("link").textContent()) ?? "";
  await row.getByRole("button").click();
  await rows().filter({ hasText: title }).getByRole("button", { name: savedItems.savedName }).waitFor();
  await rows().filter({ hasText: title }).getByRole("link").click();
  const inMinutes = app.page.locator("article").filter({ hasText: title });
  await inMinutes.getByRole("button", { name: savedItems.savedName }).waitFor();
});

test("a list that can't be read says so, and is there with the next try", async () => {
  await app.lever("fault", { method: "GET", path: "items", status: 500, times: 9_999 });
  await openPage(app.page, "items?tab=risk");
  await button(items.retry).waitFor();
  await app.endFaults();
  await button(items.retry).click();
  await rows().first().waitFor();
});
