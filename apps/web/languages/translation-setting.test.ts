import { expect, test } from "vitest";
import {
  type TranslationSetting,
  translationRequestFields,
  translationSettingsProblem,
} from "./translation-setting";

const oneWay = (sourceLanguage: unknown, targetLanguage: unknown) => ({
  mode: "one_way",
  sourceLanguage,
  targetLanguage,
});

test.each([
  [{ mode: "off" }, null],
  [oneWay(null, "en"), null],
  [oneWay("ja", "en"), null],
  [oneWay("en", "en"), "same_language"],
  [oneWay("xx", "en"), "unsupported_language"],
  [oneWay("ja", undefined), "unsupported_language"],
  [{ mode: "two_way", languageA: "ja", languageB: "vi" }, null],
  [{ mode: "two_way", languageA: "ja", languageB: "ja" }, "same_language"],
  [{ mode: "two_way", languageA: null, languageB: "ja" }, "unsupported_language"],
  [{ mode: "sideways" }, "unsupported_language"],
  [null, "unsupported_language"],
  [["ja"], "unsupported_language"],
])("%o: %s", (setting, problem) => {
  expect(translationSettingsProblem(setting)).toBe(problem);
});

test("a broken setting stops a request only when translation is wanted", () => {
  const broken = oneWay("en", "en") as TranslationSetting;
  expect(translationRequestFields(broken, false)).toEqual({});
  expect(() => translationRequestFields(broken, true)).toThrow("same_language");
});

test("the service gets a hint only for a language that is known", () => {
  const fields = {
    translation: { type: "one_way", target_language: "en" },
    enable_language_identification: true,
  };
  expect(translationRequestFields(oneWay(null, "en") as TranslationSetting, true)).toEqual(fields);
  expect(translationRequestFields(oneWay("ja", "en") as TranslationSetting, true)).toEqual({
    ...fields,
    language_hints: ["ja"],
  });
});
