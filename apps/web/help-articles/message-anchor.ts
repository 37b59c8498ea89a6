/** Where a message of the screens stands in the article that explains it: `common.live.startError` at `live-start-error`. */
export const messageAnchor = (path: string): string =>
  path
    .replace(/^common\./, "")
    .replace(/(?<=[a-z0-9])(?=[A-Z])|[._]+/g, "-")
    .toLowerCase();
