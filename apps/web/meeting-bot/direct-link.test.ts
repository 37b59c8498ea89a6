import { expect, test } from "vitest";
import { directLink } from "./direct-link";

test.each([
  ["meet.google.com/abc-defg-hij", "https://meet.google.com/abc-defg-hij"],
  [" HTTP://zoom.us/j/123?pwd=a#success ", "https://zoom.us/j/123?pwd=a"],
  [
    "https://teams.live.com/l/meetup-join/19%3a/0?context=%7b%7d",
    "https://teams.live.com/l/meetup-join/19%3a/0?context=%7b%7d",
  ],
])("%s is sent as %s", (typed, sent) => {
  expect(directLink(typed)).toBe(sent);
});
