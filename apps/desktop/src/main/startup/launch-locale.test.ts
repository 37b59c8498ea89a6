import type { Cookie } from "electron";
import { expect, test, vi } from "vitest";
import { testConfig } from "../../testing/test-config";
import { launchConfig, rememberDisplayedLocale, withSystemLocale } from "./launch-locale";

const jar = (value?: string) => ({
  get: async () => (value === undefined ? [] : [{ name: "meeting_locale", value } as Cookie]),
});

test.each([
  [["en-US", "ja-JP"], "en"],
  [["zh-CN", "fr"], "ja"],
  [["EN-us", "fil-PH", "vi"], "vi"],
])("the system's languages %j open %s", (languages, locale) =>
  expect(withSystemLocale(testConfig, languages).locale).toBe(locale),
);

test("the locale last on show wins, if it comes in time", async () => {
  expect((await launchConfig(testConfig, jar("vi"))).locale).toBe("vi");
  expect((await launchConfig(testConfig, jar("de"))).locale).toBe("ja");
  expect((await launchConfig(testConfig, jar())).locale).toBe("ja");
  expect((await launchConfig(testConfig, { get: () => Promise.reject(new Error("locked")) })).locale).toBe(
    "ja",
  );
  expect((await launchConfig(testConfig, { get: () => new Promise(() => {}) }, 1)).locale).toBe("ja");
});

test("the displayed locale is remembered from the first address on, each change once", () => {
  const set = vi.fn(async (_cookie: { value?: string }) => {});
  const { moved, current, onChange } = rememberDisplayedLocale(testConfig, { set });
  const heard: string[] = [];
  onChange(() => heard.push(current()));
  for (const route of ["/ja/meetings", "/en/meetings", "/en", "/en-gb/items", "/en?x", "/ja/meetings"]) {
    moved(`rurove://app/index.html#${route}`);
  }
  moved("https://app.test.example/index.html#/vi/");
  expect(set.mock.calls.map(([cookie]) => cookie.value)).toEqual(["ja", "en", "ja"]);
  expect(heard).toEqual(["en", "ja"]);
});
