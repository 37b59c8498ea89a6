import { expect, test } from "vitest";
import { shareLink } from "./share-link";

const ORIGIN = "https://app.rurove.example";
const SHORT = "/s/q7Xb2mWfJ0aTz9LkRcVn4A";

test.each([
  [`${SHORT}#Hk3v_Yp8-s`, `${SHORT}#Hk3v_Yp8-s`],
  ["/ja/share/42#token=Hk3v", "/en/share/42#token=Hk3v"],
  ["/share/42#token=Hk3v", "/en/share/42#token=Hk3v"],
  [null, null],
  [SHORT, null],
  [`${SHORT}x#Hk3v`, null],
  [`${SHORT}?from=mail#Hk3v`, null],
  ["/fr/share/42#token=Hk3v", null],
  ["/ja/share/42#Hk3v", null],
  [`//elsewhere.example${SHORT}#Hk3v`, null],
  [`/\\elsewhere.example${SHORT}#Hk3v`, null],
  [`https://elsewhere.example${SHORT}#Hk3v`, null],
  ["//", null],
])("the link %s is shown as %s", (path, shown) => {
  expect(shareLink(path, ORIGIN, "en")).toBe(shown && ORIGIN + shown);
});
