import { expect, test } from "vitest";
import { normalizeShareId, readShareToken } from "./share-link";

test.each([
  ["0D000000-0000-4000-8000-0000000000FF", "0d000000-0000-4000-8000-0000000000ff"],
  ["-_8AAAAAQACAAAAAAAAA_w", "fbff0000-0000-4000-8000-0000000000ff"],
  ["somebody", null],
])("the share %s is %s", (text, id) => {
  expect(normalizeShareId(text)).toBe(id);
});

test.each([
  ["#Hk3v-Yp8_s", "Hk3v-Yp8_s"],
  ["#Hk3v-Yp8_s).", "Hk3v-Yp8_s"],
  ["#Hk3v-Yp8_s%E3%82%92%E3%81%94%E8%A6%A7", "Hk3v-Yp8_s"],
  ["#token=a.b%2Bc", "a.b+c"],
  ["#top=1", ""],
  ["", ""],
])("the fragment %s has the token %s", (fragment, token) => {
  expect(readShareToken(fragment)).toBe(token);
});
