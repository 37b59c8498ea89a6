/** Where the sources are chosen; in a narrow window its microphone */
const SOURCES = "[data-source-picker], [data-phone-live-bar] button";

/** For a button that goes as soon as its source is connected. */
export function focusSources(): void {
  if (document.activeElement === document.body) document.querySelector<HTMLElement>(SOURCES)?.focus();
}
