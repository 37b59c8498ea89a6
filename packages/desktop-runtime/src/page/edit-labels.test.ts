import { LOCALES } from "@rurove/desktop-contract/paths";
import { expect, test } from "vitest";
import { editLabel } from "./edit-labels";

test("the editing menu speaks every language of the application", () => {
  expect(new Set(LOCALES.map((locale) => editLabel("undo", locale))).size).toBe(LOCALES.length);
});
