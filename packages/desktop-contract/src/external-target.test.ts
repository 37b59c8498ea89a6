import { expect, test } from "vitest";
import { externalUrl, isDesktopExternalTarget } from "./external-target";

test.each([
  ["HTTPS://example.com/a?b=c#d", true],
  ["https://example.com/%E4%BA%88", true],
  ["https://user@example.com/", false],
  ["https:///user:password@example.com/", false],
  ["https://example.com/%0d%0aHost:x", false],
  ["https://example.com\\@other.example", false],
  ["https://example.com/100%", false],
  ["file:///etc/passwd", false],
  ["javascript:alert(1)", false],
])("external address %s: %s", (url, valid) => expect(externalUrl(url)).toBe(valid));

test("an external target has exactly the keys of its purpose", () => {
  expect(isDesktopExternalTarget({ purpose: "admin", path: "/ja/org-admin" })).toBe(true);
  expect(isDesktopExternalTarget({ purpose: "microphone-settings" })).toBe(true);
  expect(isDesktopExternalTarget({ purpose: "microphone-settings", url: "https://example.com" })).toBe(false);
  expect(isDesktopExternalTarget({ purpose: "admin", url: "https://example.com" })).toBe(false);
  expect(isDesktopExternalTarget({ purpose: "other", url: "https://example.com" })).toBe(false);
});
