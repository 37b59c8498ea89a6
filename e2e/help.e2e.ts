import { expect, test } from "vitest";
import { openPage } from "../workbench/application/open-page";
import { useApplication } from "./use-application";

const app = useApplication();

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
