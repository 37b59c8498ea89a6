import { expect, test } from "vitest";
import { settingsMessagesJa } from "../apps/web/messages/ja/settings";
import { useApplication } from "./use-application";

const { search } = settingsMessagesJa;
const app = useApplication();

const field = () => app.page.getByRole("combobox", { name: search.query });
const rows = () => app.page.getByRole("listbox").getByRole("option");
const address = () => app.page.evaluate(() => location.hash);

test("three letters and Enter lead to a meeting, however slow the service is", async () => {
  await app.lever("fault", { path: "search", times: 1, delay_ms: 800 });
  await app.page.keyboard.press("Control+k");
  await app.page.keyboard.type("マイペ");
  await app.page.keyboard.press("Enter");
  await expect.poll(address).toMatch(/\/review/);
  expect(await field().count()).toBe(0);
});

test("the search takes the place of an open menu, whose button then has the focus again", async () => {
  const { title } = settingsMessagesJa.account;
  await app.page.getByRole("button", { name: title, exact: true }).click();
  const menu = app.page.getByRole("dialog", { name: title });
  await menu.waitFor();
  await app.page.keyboard.press("Control+k");
  await field().waitFor();
  expect(await menu.count()).toBe(0);
  await app.page.keyboard.press("Escape");
  await expect
    .poll(() => app.page.evaluate(() => document.activeElement?.getAttribute("aria-label")))
    .toBe(title);
});

test("Back on a phone leads from what was found to the search as it was left", async () => {
  await app.page.setViewportSize({ width: 390, height: 640 });
  await app.page.getByRole("button", { name: search.title, exact: true }).click();
  await field().fill("の");
  await field().fill("ます");
  await app.page.getByRole("button", { name: search.kind.content }).click();
  await rows().last().scrollIntoViewIfNeeded();
  const found = await rows().allTextContents();
  const body = app.page.locator("[data-surface-body]");
  const top = await body.evaluate(({ scrollTop }) => scrollTop);
  expect(top).toBeGreaterThan(100);
  const from = await address();
  await rows().last().click();
  await expect.poll(address).toMatch(/segment=|item=|version=/);

  await app.page.goBack();
  await expect.poll(address).toBe(from);
  await expect.poll(() => rows().allTextContents()).toEqual(found);
  expect(await field().inputValue()).toBe("ます");
  await expect.poll(() => body.evaluate(({ scrollTop }) => scrollTop)).toBe(top);

  await app.page.goBack();
  await expect.poll(() => field().count()).toBe(0);
  expect(await address()).toBe(from);
});
