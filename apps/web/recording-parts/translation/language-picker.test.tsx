import { screen } from "@testing-library/react";
import { expect, test } from "vitest";
import { createTranslator } from "../../messages";
import { renderKit } from "../../ui/testing/render-kit";
import { LanguagePicker } from "./language-picker";

test("one Escape closes the languages, and the button has the focus again", async () => {
  const t = createTranslator("ja", "common.live");
  const { user } = renderKit(<LanguagePicker t={t} locale="ja" value="ja" onChange={() => {}} />);
  const button = screen.getByRole("button");
  await user.click(button);
  await user.keyboard("engl");
  expect(screen.getAllByRole("option")).toHaveLength(1);
  await user.keyboard("{Escape}");
  expect(screen.queryByRole("dialog")).toBeNull();
  expect(document.activeElement).toBe(button);
});
