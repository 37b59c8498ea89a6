import { screen } from "@testing-library/react";
import { expect, test } from "vitest";
import { createTranslator } from "../../messages";
import { renderKit } from "../../ui/testing/render-kit";
import { LanguageTools } from "./language-tools";
import { useMeetingLanguages } from "./use-meeting-languages";

const t = createTranslator("ja", "common.live");

function Bar() {
  const languages = useMeetingLanguages({ initialSource: "ja", translationEnabled: true });
  return (
    <LanguageTools
      {...languages}
      t={t}
      locale="ja"
      busy
      translation={{ mode: "one_way", sourceLanguage: "ja", targetLanguage: "vi" }}
    />
  );
}

test("while a change is applied presses do nothing, and no control is disabled: it would lose the focus", async () => {
  const { user } = renderKit(<Bar />);
  const controls = [screen.getByRole("switch"), ...screen.getAllByRole("button")];
  expect(controls).toHaveLength(4);
  for (const control of controls) {
    await user.click(control);
    expect(document.activeElement).toBe(control);
    expect(control.matches(":disabled")).toBe(false);
  }
  expect(screen.queryByRole("dialog")).toBeNull();
  expect(screen.queryByRole("menu")).toBeNull();
  expect(screen.getByRole("switch").ariaChecked).toBe("true");
});
