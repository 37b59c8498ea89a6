import { expect, test } from "vitest";
import { commonMessagesJa } from "../apps/web/messages/ja/common";
import { desktopOverlayJa } from "../apps/web/messages/ja/desktop-overlay";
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
    // The reader's own message, then its remedy: both at the top, not somewhere on the page.
    const remedy = page.locator(".symptom:has(:target)");
    await remedy.getByRole("heading", { name: "マイクが許可されていない" }).waitFor();
    const own = remedy.locator("li:has(:target)");
    expect(await own.innerText()).toContain(desktopOverlayJa.common.live.lifecycle.errors.mic_blocked);
    const box = await own.boundingBox();
    expect(Math.abs(box?.y ?? Number.NaN)).toBeLessThan(150);
  });
});
