import { desktopEventsFor, desktopMethodsFor } from "@rurove/desktop-contract/bridge";
import { afterEach, beforeEach, expect, it, vi } from "vitest";
import { appHistory, appLocation } from "./app-location";
import {
  getAppLocation,
  getCommittedAppLocation,
  navigateTo,
  readAppLocation,
  resolveAppUrl,
  subscribeAppLocation,
} from "./hash-router";

const openExternal = vi.fn(async (_target: unknown) => ({ ok: true, value: null }));

beforeEach(() => {
  const methods = [...desktopMethodsFor("main"), ...desktopEventsFor("main")].map((name) => [name, () => {}]);
  vi.stubGlobal("ruroveDesktop", { version: 1, ...Object.fromEntries(methods), openExternal });
  vi.stubGlobal("ruroveDesktopEnvironment", { locale: "ja", browserOrigin: "https://web.example" });
  openExternal.mockClear();
  navigateTo("/ja/meetings", "replace");
});
afterEach(() => {
  vi.unstubAllGlobals();
});

it.each([
  ["/ja/items?q=a b#c", "rurove://app/ja/items?q=a%20b#c"],
  ["?tab=all", "rurove://app/ja/meetings?tab=all"],
  ["../en/./folders", "rurove://app/en/folders"],
  ["rurove://app/ja/items", "rurove://app/ja/items"],
  ["\\\\evil.example/ja", undefined],
  ["//evil.example/ja", undefined],
  ["https://web.example/ja/items", undefined],
  ["mailto:support@rurove.example", undefined],
])("resolves %s", (link, expected) => {
  expect(resolveAppUrl(link)?.href).toBe(expected);
});

it.each([
  ["", "/"],
  ["#top", "/"],
  ["#//evil.example/ja", "/"],
  ["#/ja/projects?x#y", "/ja/folders?x#y"],
])("reads the window's %s as %s", (fragment, path) => {
  window.history.replaceState(null, "", fragment || "#");
  expect(readAppLocation().href).toBe(`rurove://app${path}`);
});

it("sends administration and help to the browser and stays", () => {
  navigateTo("/ja/org-admin/members");
  navigateTo("/ja/help/no-audio?from=live#system-audio");
  expect(openExternal.mock.calls).toEqual([
    [{ purpose: "admin", path: "/ja/org-admin/members" }],
    [{ purpose: "help", url: "https://web.example/ja/help/no-audio#system-audio" }],
  ]);
  expect(appLocation.pathname).toBe("/ja/meetings");
});

it("tells a page's own query from navigation", () => {
  const listener = vi.fn();
  const unsubscribe = subscribeAppLocation(listener);
  appHistory.pushState(null, "", "?tab=trash");
  unsubscribe();
  expect(getAppLocation().search).toBe("?tab=trash");
  expect(getCommittedAppLocation().search).toBe("");
  expect(listener).toHaveBeenCalledTimes(1);
});

it("never writes another origin's address", () => {
  appHistory.pushState(null, "", "https://evil.example/x");
  expect(appLocation.href).toBe("rurove://app/ja/meetings");
  expect(appLocation.origin).toBe("https://web.example");
});

it("reads and writes the plain address of a guest's page, with what opens it", () => {
  const page = document.documentElement;
  page.toggleAttribute("data-guest-page");
  const share = "/ja/share/kiyJo205RKaic9nLF49eag#secret";
  window.history.replaceState(null, "", share);
  expect(readAppLocation()).toMatchObject({ pathname: share.split("#")[0], hash: "#secret" });
  navigateTo(share.replace("ja", "en"), "replace");
  expect(window.location.href).toMatch(/\/\/[^/]+\/en\/share\/kiyJo205RKaic9nLF49eag#secret$/);
  page.toggleAttribute("data-guest-page");
  window.history.replaceState(null, "", "/");
});
