/** The link of a meeting as bots follow it: people copy it without its beginning, or with a place on the page. */
export const directLink = (typed: string): string =>
  `https://${typed
    .trim()
    .replace(/^https?:\/\//i, "")
    .replace(/#.*/, "")}`;
