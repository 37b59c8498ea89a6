import type { Page } from "playwright-core";

/** Opens the page of a path like "meetings/new", in Japanese, as a link would. */
export const openPage = (page: Page, path: string): Promise<void> =>
  page.evaluate((hash) => {
    location.hash = hash;
  }, `#/ja/${path}`);
