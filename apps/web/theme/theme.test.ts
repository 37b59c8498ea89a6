import { afterEach, beforeEach, expect, test, vi } from "vitest";

const system = Object.assign(new EventTarget(), { matches: false });
const shownTheme = () => document.documentElement.dataset.theme;

function useSystemTheme(isDark: boolean) {
  system.matches = isDark;
  system.dispatchEvent(new Event("change"));
}

beforeEach(() => {
  vi.resetModules();
  vi.stubGlobal("matchMedia", () => system);
  useSystemTheme(false);
});
afterEach(() => {
  localStorage.clear();
  vi.unstubAllGlobals();
  vi.restoreAllMocks();
});

test.each([
  ["dark", false, "dark"],
  ["light", true, "light"],
  ["system", true, "dark"],
  [null, true, "dark"],
  ["sepia", false, "light"],
])("a choice of %s with a dark system %s shows %s", async (stored, isDark, shown) => {
  const { applyStoredTheme, storedTheme } = await import("./theme");
  if (stored) localStorage.setItem(storedTheme.key, stored);
  useSystemTheme(isDark);
  applyStoredTheme();
  expect(shownTheme()).toBe(shown);
});

test("the page follows the system and the other windows", async () => {
  const { applyStoredTheme, storedTheme } = await import("./theme");
  applyStoredTheme();
  useSystemTheme(true);
  expect(shownTheme()).toBe("dark");

  localStorage.setItem(storedTheme.key, "light");
  window.dispatchEvent(new StorageEvent("storage", { key: storedTheme.key }));
  expect(shownTheme()).toBe("light");
});

test("a choice that can't be stored holds for this window", async () => {
  const { applyStoredTheme, chooseTheme } = await import("./theme");
  applyStoredTheme();
  vi.spyOn(Storage.prototype, "setItem").mockImplementation(() => {
    throw new DOMException("full", "QuotaExceededError");
  });
  chooseTheme("dark");
  expect(shownTheme()).toBe("dark");
});
