import { type ConnectorProvider, DESTINATIONS, TRACKERS } from "@rurove/desktop-contract/connectors";
import { expect, test } from "vitest";
import { loadHelpSearch } from "../help-articles/search/load-help-search";
import { appLocales } from "../lib/locales";
import { createTranslator } from "../messages";
import { connectorProviderLabels } from "./connector-providers";

const NOBODY = "nobody" as ConnectorProvider;

// The texts choose their words by the service, and what they don't know is spoken of like Backlog.
test.each(
  appLocales.flatMap((locale) =>
    DESTINATIONS.map((provider) => [connectorProviderLabels[provider], provider, locale] as const),
  ),
)("%s takes minutes, and its settings don't speak of issues: %s, %s", (_name, provider, locale) => {
  const t = createTranslator(locale, "connectors.personal");
  for (const key of ["providerHelp", "causeExpired", "causeNotConnected"] as const)
    expect(t(key, { kind: provider }), key).not.toBe(t(key, { kind: NOBODY }));
});

test.each(
  appLocales.flatMap((locale) =>
    TRACKERS.filter((tracker) => tracker !== "backlog").map((tracker) => [tracker, locale] as const),
  ),
)("the file for %s is imported by its own name for that: %s", (kind, locale) => {
  const t = createTranslator(locale, "connectors.sendTo.csvModal");
  const names = { count: 1, provider: "" };
  for (const key of ["help", "reconnectHelp", "done"] as const)
    expect(t(key, { ...names, kind }), key).not.toBe(t(key, { ...names, kind: NOBODY }));
});

test.each(appLocales)("the help knows every service by its name: %s", async (locale) => {
  const search = await loadHelpSearch(locale);
  expect(Object.values(connectorProviderLabels).filter((name) => search(name, 1).length === 0)).toEqual([]);
});
