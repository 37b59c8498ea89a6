import { expect, test } from "vitest";
import { suggestedName } from "./suggested-name";

test.each([
  [null, "会議.ogg"],
  ['attachment; filename="a.ogg"', "a.ogg"],
  [`attachment; filename="a.ogg"; filename*=UTF-8''%E9%8C%B2%E9%9F%B3.ogg`, "録音.ogg"],
  ['attachment; filename="../../etc/a.ogg"', "a.ogg"],
  ["attachment; filename*=UTF-8''%ZZ; filename=b.ogg", "b.ogg"],
])("%s names the file %s", (disposition, name) => {
  expect(suggestedName("https://storage.example/x/%E4%BC%9A%E8%AD%B0.ogg?sig=1", disposition)).toBe(name);
});
