import { screen } from "@testing-library/react";
import { beforeEach, expect, test } from "vitest";
import { createTranslator } from "../../messages";
import { renderKit } from "../../ui/testing/render-kit";
import { LanguageTranslationPicker } from "./language-translation-picker";
import { useMeetingLanguages } from "./use-meeting-languages";

const t = createTranslator("ja", "common.live");

const Form = ({ source }: { source: string | null }) => (
  <>
    <LanguageTranslationPicker
      t={t}
      locale="ja"
      {...useMeetingLanguages({ initialSource: source, translationEnabled: true })}
    />
    <button type="button">next</button>
  </>
);

const field = (label: "startPanel.language" | "translateTarget") =>
  screen.getByRole<HTMLInputElement>("combobox", { name: t(label) });
const direction = () => screen.getByRole("button", { name: new RegExp(`^${t("translateMode")}`) });

beforeEach(() => localStorage.clear());

test("both directions wait for the spoken language, and leave it at that when the member goes on", async () => {
  const { user } = renderKit(<Form source={null} />);
  await user.click(screen.getByRole("switch"));
  const askForBoth = async () => {
    await user.click(direction());
    await user.click(screen.getByRole("menuitemradio", { name: new RegExp(t("translateTwoWay")) }));
    expect(screen.getByRole("status").textContent).toBe(t("bilingualNeedsSource"));
    expect(document.activeElement).toBe(field("startPanel.language"));
  };

  await askForBoth();
  await user.click(screen.getByRole("button", { name: "next" }));
  expect(screen.queryByRole("status")).toBeNull();
  expect(direction().getAttribute("aria-label")).toContain(t("translateOneWay"));

  await askForBoth();
  await user.click(screen.getByRole("option", { name: "ベトナム語" }));
  expect(direction().getAttribute("aria-label")).toContain(t("translateTwoWay"));
  // It was the language translated into.
  expect(field("translateTarget").value).toBe("英語");
});

test("the next meeting begins as the last one was left", async () => {
  localStorage.setItem("dk.live.translationTarget", "klingon");
  const { user, unmount } = renderKit(<Form source="ja" />);
  await user.click(screen.getByRole("switch"));
  await user.keyboard("{Escape}");
  expect(field("translateTarget").value).toBe("ベトナム語");
  await user.click(direction());
  await user.click(screen.getByRole("menuitemradio", { name: new RegExp(t("translateTwoWay")) }));
  await user.click(screen.getByRole("switch"));
  unmount();

  renderKit(<Form source="ja" />);
  expect(screen.getByRole("switch").getAttribute("aria-checked")).toBe("false");
  await user.click(screen.getByRole("switch"));
  expect(direction().getAttribute("aria-label")).toContain(t("translateTwoWay"));
});
