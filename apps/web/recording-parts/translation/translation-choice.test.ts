import { expect, test } from "vitest";
import type { TranslationSetting } from "../../languages";
import { switchTranslationOn, translateInto, withSourceLanguage } from "./translation-choice";

const oneWay = (sourceLanguage: string | null, targetLanguage: string): TranslationSetting => ({
  mode: "one_way",
  sourceLanguage,
  targetLanguage,
});
const twoWay = (languageA: string, languageB: string): TranslationSetting => ({
  mode: "two_way",
  languageA,
  languageB,
});

test.each([
  ["vi", { target: "vi", twoWay: false }, oneWay("vi", "en")],
  ["ja", { target: "ja", twoWay: false }, oneWay("ja", "vi")],
  [null, { target: "ja", twoWay: false }, oneWay(null, "ja")],
  ["ja", { target: "en", twoWay: true }, twoWay("ja", "en")],
  ["en", { target: "en", twoWay: true }, twoWay("en", "vi")],
  [null, { target: "en", twoWay: true }, oneWay(null, "en")],
])("switched on while %s is spoken, with %o remembered", (source, remembered, setting) => {
  expect(switchTranslationOn(source, remembered)).toEqual(setting);
});

test("both directions wait until the spoken language is known", () => {
  expect(translateInto("en", null, true)).toBeNull();
  expect(translateInto("en", "ja", true)).toEqual(twoWay("ja", "en"));
});

test.each([
  [oneWay("ja", "en"), "ja", "en", oneWay("en", "ja")],
  [oneWay(null, "en"), null, "en", oneWay("en", "ja")],
  [oneWay(null, "ja"), null, "ja", oneWay("ja", "en")],
  [oneWay("ja", "en"), "ja", "vi", oneWay("vi", "en")],
  [oneWay("ja", "en"), "ja", null, oneWay(null, "en")],
  [twoWay("ja", "en"), "ja", "en", twoWay("en", "ja")],
  [twoWay("ja", "en"), "ja", "vi", twoWay("vi", "en")],
  [twoWay("ja", "en"), "ja", null, twoWay("ja", "en")],
  [{ mode: "off" } as const, "ja", "en", { mode: "off" }],
])("%o, from %s to %s", (setting, previous, next, changed) => {
  expect(withSourceLanguage(setting, previous, next)).toEqual(changed);
});
