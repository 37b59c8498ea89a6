import type { Page } from "playwright-core";
import { storedTheme } from "../../apps/web/theme/theme";

/** Loads the page anew at that address, with nothing open that a picture before has opened. */
export const showScreen = async (page: Page, address: string, theme: "light" | "dark"): Promise<void> => {
  // A layer that takes Back on phones gives its step in the history back now, which would cancel the reload.
  await page.waitForTimeout(200);
  await page.evaluate(
    ([key, chosen, next]) => {
      sessionStorage.clear();
      localStorage.setItem(key, chosen);
      history.replaceState(null, "", next);
      location.reload();
    },
    [storedTheme.key, theme, address] as const,
  );
  await page.waitForLoadState();
  await page.locator("#root > *").first().waitFor();
  // Answers of the service and fonts; nothing on these screens takes longer.
  await page.waitForTimeout(400);
};
