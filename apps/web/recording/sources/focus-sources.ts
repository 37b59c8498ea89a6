import { isPageCovered } from "../../ui";

/** Where the sources are chosen; in a narrow window its microphone */
const SOURCES = "[data-source-picker], [data-phone-live-bar] button";

/**
 * For a button that goes once its source is connected, and the focus with it. Who has begun to type meanwhile goes on,
 * and so does who is busy with a dialog.
 */
export function focusSources(): void {
  requestAnimationFrame(() => {
    if (!isPageCovered() && !document.activeElement?.matches("input, textarea"))
      document.querySelector<HTMLElement>(SOURCES)?.focus();
  });
}
