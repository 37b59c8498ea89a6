import { expect, test } from "vitest";
import { commonMessagesJa } from "../apps/web/messages/ja/common";
import { openPage } from "../workbench/application/open-page";
import { useApplication } from "./use-application";

const app = useApplication();

test("an address of the help that leads nowhere says so, and leads on", async () => {
  await app.systemBrowser.visit(async (page) => {
    await page.getByRole("heading", { name: commonMessagesJa.pageStatus.notFoundTitle }).waitFor();
    await page.getByRole("main").getByRole("link").first().click();
    await page.waitForURL("**/ja/help/category/*");
    await page.getByRole("main").getByRole("link").first().waitFor();
  }, `${app.service}/ja/help/no-such-article`);
});

test("the link beside an error opens its remedy in the member's browser", async () => {
  await openPage(app.page, "kit");
  await app.page.getByRole("link", { name: "解決方法を見る" }).first().click();
  await app.systemBrowser.visit(async (page) => {
    expect(new URL(page.url()).hash).toBe("#microphone-permission");
    await page.locator(":target").getByRole("heading", { name: "マイクを許可する" }).waitFor();
    // It stands at the top, not somewhere on the page.
    const box = await page.locator(":target").boundingBox();
    expect(Math.abs(box?.y ?? Number.NaN)).toBeLessThan(100);
  });
});
