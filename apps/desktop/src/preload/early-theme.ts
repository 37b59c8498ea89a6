import { applyStoredTheme } from "@rurove/web/theme/theme.ts";

/** The window's first picture comes before the page's first script, and must not show the other theme. */
export const applyThemeEarly = (document: Document): void => {
  const observer = new MutationObserver(() => {
    observer.disconnect();
    applyStoredTheme();
  });
  observer.observe(document, { childList: true });
};
