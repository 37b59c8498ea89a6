import { expect, test } from "vitest";
import { articlesForPage } from "./articles-for-page";

test.each([
  ["/ja/meetings", "find-meetings"],
  ["/en/meetings/1b2c/review", "review-with-evidence"],
  ["/en/meetings/1b2c/bot", "meeting-assistant"],
  ["/ja/meetings/new", "no-audio"],
  ["/ja/meetings/new?source=upload-audio", "import-audio"],
  ["/ja/meetings/new?source=something-else", "no-audio"],
  ["/items/saved", "find-follow-up-items"],
  ["/vi/folders/12", "share-with-folder"],
  ["/vi", "first-minutes"],
])("on %s the first article is %s", (address, first) => {
  const [pathname = "", query] = address.split("?");
  expect(articlesForPage(pathname, new URLSearchParams(query))[0]).toBe(first);
});
