import type { Locator, Page } from "playwright-core";
import { beforeAll, expect, test } from "vitest";
import { openPage } from "../workbench/application/open-page";
import { useApplication } from "./use-application";

/** What of the components only a real layout can show, on the page that has them all. */
const app = useApplication();
let page: Page;
beforeAll(async () => {
  ({ page } = app);
  await openPage(page, "kit");
});

const button = (name: string) => page.getByRole("button", { name, exact: true });
const bottomOf = async (element: Locator) => {
  const box = await element.boundingBox();
  return (box?.y ?? 0) + (box?.height ?? 0);
};
const topOf = async (element: Locator) => Math.round((await element.boundingBox())?.y ?? Number.NaN);

test("whoever reads a long transcript keeps the line, whatever arrives above and below", async () => {
  const list = page.getByRole("region", { name: "文字起こし" });
  await button("5000文にする").click();
  await list.hover();
  const last = list.locator("[data-transcript-line]").last();
  await expect.poll(() => last.getAttribute("data-transcript-line")).toBe("s5049");

  await button("3分の1へ").click();
  const line = list.locator('[data-transcript-line="s1716"]');
  await expect.poll(() => line.evaluate((element) => element === document.activeElement)).toBe(true);
  const place = await topOf(line);
  const box = await list.boundingBox();
  expect(Math.abs(place - (box?.y ?? 0) - (box?.height ?? 0) / 2)).toBeLessThan(30);

  await button("上に50文を足す").click();
  await button("話し始める").click();
  const back = page.getByRole("button", { name: /^新しい発言/ });
  await back.waitFor();
  await button("話を止める").click();
  expect(await topOf(line)).toBe(place);

  await back.click();
  await expect
    .poll(() => list.evaluate((box) => box.scrollHeight - box.scrollTop - box.clientHeight))
    .toBeLessThan(1);
});

test("in a long transcript the arrow keys lead from line to line, and a selection holds what was said in between", async () => {
  const list = page.getByRole("region", { name: "文字起こし" });
  await button("5000文にする").click();
  await button("3分の1へ").click();
  const focused = () => page.evaluate(() => document.activeElement?.getAttribute("data-transcript-line"));
  await expect.poll(focused).toBe("s1716");
  for (let step = 0; step < 90; step++) await page.keyboard.press("ArrowUp");
  expect(await focused()).toBe("s1626");

  await list.evaluate((box) => {
    getSelection()?.setPosition(document.activeElement);
    (document.activeElement as HTMLElement).blur();
    box.scrollTop = box.scrollHeight;
  });
  const last = list.locator("[data-transcript-line]").last();
  await expect.poll(async () => (await last.boundingBox())?.y).toBeLessThan(await bottomOf(list));
  const selected = await last.evaluate((line) => {
    getSelection()?.extend(line, line.childNodes.length);
    return String(getSelection());
  });
  // Every sixth sentence is the same.
  expect(selected.match(/はい。/g)).toHaveLength((5046 - 1626) / 6);
  expect(selected.startsWith("量産開始は")).toBe(true);
});

test("a menu that is longer than the window scrolls, by wheel and by keyboard", async () => {
  await button("PopoverMenu").press("Enter");
  const menu = page.getByRole("menu", { name: "40件" });
  const before = await menu.boundingBox();
  expect(before?.y).toBeGreaterThanOrEqual(8);
  for (let step = 0; step < 20; step++) await page.keyboard.press("ArrowDown");
  const scrolled = () => menu.evaluate((element) => element.scrollTop);
  const byKeys = await scrolled();
  expect(byKeys).toBeGreaterThan(0);
  await menu.hover();
  await page.mouse.wheel(0, 200);
  await expect.poll(scrolled).toBeGreaterThan(byKeys);
  await page.keyboard.press("Escape");
  expect(await menu.count()).toBe(0);
});

test("a dialog that holds only text scrolls by keyboard", async () => {
  await button("長い文章").press("Enter");
  const dialog = page.getByRole("dialog", { name: "議事録のプレビュー" });
  await page.keyboard.press("Tab");
  await page.keyboard.press("PageDown");
  await expect
    .poll(() => dialog.locator("[data-surface-body]").evaluate((body) => body.scrollTop))
    .toBeGreaterThan(0);
  await page.keyboard.press("Escape");
});

test("with the system's high contrast a switch still shows whether it is on", async () => {
  await page.emulateMedia({ forcedColors: "active" });
  const [on, off] = await Promise.all(
    ["オン", "オフ"].map((name) => page.getByRole("switch", { name, exact: true }).screenshot()),
  );
  await page.emulateMedia({ forcedColors: null });
  expect(on?.equals(off as Buffer)).toBe(false);
});
