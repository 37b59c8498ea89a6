import type { Page } from "playwright-core";

/** As its member does it. The page's own `reload` waits for an answer that packaged pages never get. */
export async function reloadPage(page: Page): Promise<void> {
  const isLoaded = page.waitForEvent("load");
  await page.evaluate(() => location.reload());
  await isLoaded;
}
