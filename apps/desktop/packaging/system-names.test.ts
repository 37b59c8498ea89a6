import { readFileSync } from "node:fs";
import { join } from "node:path";
import { LOCALES } from "@rurove/desktop-contract/paths";
import { expect, test } from "vitest";
import { RETURN_SCHEME } from "../src/main/startup/return-link";
import { WINDOWS_APP_USER_MODEL_ID } from "../src/main/startup/start-menu-shortcut";
import { PACKAGE_NAME } from "../tooling/build-shell";

test("Windows finds the application by the id that its installer writes", () => {
  expect(WINDOWS_APP_USER_MODEL_ID).toBe(`com.squirrel.${PACKAGE_NAME}.${PACKAGE_NAME}`);
});

const startEntry = readFileSync(
  join(import.meta.dirname, "linux/package/usr/share/applications/rurove.desktop"),
  "utf8",
);

test("on Linux the start entry takes the link that leads back from the browser", () => {
  expect(startEntry).toContain(`x-scheme-handler/${RETURN_SCHEME};`);
});

test("on Linux the start entry speaks every language", () => {
  const languages = Array.from(startEntry.matchAll(/^Comment\[(\w+)\]/gm), ([, language]) => language);
  expect(["en", ...languages].sort()).toEqual([...LOCALES].sort());
});
