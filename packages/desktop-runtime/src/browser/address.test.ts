import { expect, test } from "vitest";
import { protocol } from "../schemes/streaming-schemes";
import { fromBrowser, streamPolicy, toBrowser, toStream } from "./address";

test.each([
  ["rurove://app/index.html#/ja/meetings", "https://rurove/index.html#/ja/meetings"],
  ["rurove://app", "https://rurove"],
  ["blob:rurove://app/0d000000", "blob:https://rurove/0d000000"],
  ["https://rurove.example/", "https://rurove.example/"],
  ["file:///status.html", "file:///status.html"],
])("%s is %s to the browser", (own, browser) => {
  expect(toBrowser(own)).toBe(browser);
  expect(fromBrowser(browser)).toBe(own);
});

test("a recording keeps its own address, also where the browser streams it from", () => {
  protocol.registerSchemesAsPrivileged([{ scheme: "rurove-media", privileges: { stream: true } }]);
  const streamed = toStream("rurove-media://ab");
  expect(streamed).toMatch(/^https:\/\/rurove\//);
  expect(fromBrowser(streamed)).toBe("rurove-media://ab");
  // Not every scheme that the application answers for itself is one for pages.
  expect(fromBrowser(toStream("https://evil.example/"))).toMatch(/^rurove:\/\/app\//);
  const policy = streamPolicy("default-src 'none'; media-src blob: rurove-media:", ["rurove-media"]);
  expect(policy).toMatch(/media-src blob: rurove-media: https:\/\/rurove\/\S*rurove-media\/$/);
});
