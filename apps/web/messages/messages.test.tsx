import { render, screen } from "@testing-library/react";
import { createTranslator as createRuntimeTranslator } from "use-intl/core";
import { describe, expect, it } from "vitest";
import { type AppLocale, appLocales } from "../lib/locales";
import { AppIntlProvider } from "./app-intl-provider";
import type { MessageCatalog } from "./catalog";
import { createTranslator } from "./create-translator";
import { everyMessage } from "./every-message";
import { deepMergeMessages } from "./merge-messages";
import { onMessageError } from "./translator";
import { useTranslations } from "./use-translations";

const leavesOf = (group: MessageCatalog, above = ""): [path: string, text: string][] =>
  Object.entries(group).flatMap(([key, value]) =>
    typeof value === "string" ? [[above + key, value]] : leavesOf(value, `${above}${key}.`),
  );
const texts = Object.fromEntries(
  appLocales.map((locale) => [locale, new Map(leavesOf(everyMessage[locale]))]),
) as Record<AppLocale, Map<string, string>>;
const pathsWhere = (locale: AppLocale, test: (text: string, path: string) => boolean) =>
  [...texts[locale]].filter(([path, text]) => test(text, path)).map(([path]) => path);

/** What the compiler demands of callers: the arguments of the Japanese and the English text. */
const namesIn = (text: string) => Array.from(text.matchAll(/\{(\w+)[,}]/g), ([, name]) => name as string);

it.each(Object.keys(everyMessage.ja))("leaves no text of %s unwritten", (namespace) => {
  const holes = (locale: AppLocale) =>
    pathsWhere(locale, (text, path) => path.startsWith(`${namespace}.`) && text.includes("⟦"));
  expect(appLocales.flatMap(holes)).toEqual([]);
});

describe.each(appLocales)("the texts in %s", (locale) => {
  const anyValue = (name: string, n: number) => (name === "kind" || name === "provider" ? "jira" : n);

  it("format with the arguments that callers pass, and with no others", () => {
    const t = createRuntimeTranslator({
      locale,
      messages: everyMessage[locale] as Record<string, string>,
      onError: onMessageError,
    });
    const broken = pathsWhere(locale, (text, path) => {
      const declared = [texts.ja, texts.en].flatMap((of) => namesIn(of.get(path) ?? ""));
      const tags = [...text.matchAll(/<\/(\w+)>/g)].map(([, tag]) => [tag, () => "·"]);
      return [0, 1, 2].some((n) => {
        const values = Object.fromEntries([...declared.map((name) => [name, anyValue(name, n)]), ...tags]);
        try {
          return /[{}]|<\/?\w/.test([t.rich(path, values)].flat().join(""));
        } catch {
          return true;
        }
      });
    });
    expect(broken).toEqual([]);
  });

  it("keep to the forms that every reader of the catalogs knows", () => {
    expect(pathsWhere(locale, (text) => /\{\w+,(?! (plural|select),)|offset:|''|'[{}<#]/.test(text))).toEqual(
      [],
    );
    expect(pathsWhere(locale, (text) => /\.\.\.|"/.test(text))).toEqual([]);
    expect(pathsWhere(locale, (text) => text.includes("\n"))).toEqual([
      "common.projects.background.example",
      "common.projects.background.placeholder",
      "common.meetingBackground.placeholder",
    ]);
  });
});

function BotName() {
  const t = useTranslations("common.meetingBot");
  return <p>{t.rich("botNameSummary", { name: "<b>{x}</b>", strong: (name) => <strong>{name}</strong> })}</p>;
}

it("draws tags and keeps a name that looks like one", () => {
  render(
    <AppIntlProvider locale="en">
      <BotName />
    </AppIntlProvider>,
  );
  expect(screen.getByText("<b>{x}</b>").tagName).toBe("STRONG");
});

it.each([
  ["Plan \u202Efdp", "Delete “\u2068Plan \u202Efdp\u2069”?"],
  // Neither ends the isolation nor outlasts it.
  ["\u2069\u202EPlan\u2067", "Delete “\u2068\u202EPlan\u2067\u2069\u2069”?"],
  ["خطة", "Delete “\u2068خطة\u2069”?"],
  ["計画 Kế hoạch", "Delete “計画 Kế hoạch”?"],
])("keeps the direction of typed words to them: %s", (name, shown) => {
  const t = createTranslator("en", "settings.templateScreens");
  expect([t("deleteTitle", { name }), t.plain("deleteTitle", { name })]).toEqual([
    shown,
    `Delete “${name}”?`,
  ]);
});

it("knows a message from a group and from what every object inherits", () => {
  const t = createTranslator("vi", "common");
  expect(["incident.blocked", "myList.tick.stamp"].map(t.has)).toEqual([true, true]);
  expect(["", "constructor", "incident", "incident.toString", "incident.blocked.length"].some(t.has)).toBe(
    false,
  );
  expect(t("myList.tick.stamp")).toBe("");
});

it("replaces single texts, keeps their neighbours and changes neither side", () => {
  const base = { live: { next: "web", close: "Close" } };
  const merged = deepMergeMessages(base, { live: { next: "desktop" }, notice: { open: "Open" } });
  expect(merged).toEqual({ live: { next: "desktop", close: "Close" }, notice: { open: "Open" } });
  expect(base.live.next).toBe("web");
});
