import type { ApiClient } from "@rurove/api-client/create-client";
import { screen, within } from "@testing-library/react";
import { beforeEach, expect, test, vi } from "vitest";
import { PHONE_QUERY } from "../lib/viewport";
import { createTranslator } from "../messages";
import { registerApiClient } from "../service/registry";
import { renderKit } from "../ui/testing/render-kit";
import SettingsScreen from "./settings-screen";

const t = createTranslator("ja", "settings");
const never = () => new Promise(() => {});
const props = { offered: {}, assistantSurface: "review", onClose: vi.fn() } as const;

let isPhone = false;
beforeEach(() => {
  isPhone = false;
  registerApiClient({ get: never } as unknown as ApiClient);
  vi.stubGlobal("matchMedia", (query: string) => ({
    matches: query === PHONE_QUERY && isPhone,
    addEventListener() {},
    removeEventListener() {},
  }));
});

const tabs = () => screen.getAllByRole("tab").map(({ textContent }) => textContent);
const chosen = () => screen.getByRole("tab", { selected: true }).textContent;

test("a section that turns out to be switched off gives way, and the keys leave it out", async () => {
  const opened = <SettingsScreen {...props} initialSection="connectors" />;
  const { user, rerender } = renderKit(opened);
  expect(chosen()).toBe(t("personalLabels.connectors"));
  rerender(<SettingsScreen {...props} initialSection="connectors" offered={{ connectors: false }} />);
  expect(chosen()).toBe(t("personalLabels.templates"));
  expect(tabs()).not.toContain(t("personalLabels.connectors"));

  screen.getByRole("tab", { selected: true }).focus();
  await user.keyboard("{End}");
  expect(chosen()).toBe(t("personalLabels.quota"));
  expect(document.activeElement?.textContent).toBe(t("personalLabels.quota"));
});

test("on phones a list leads to the sections, and back to the one that was left", async () => {
  isPhone = true;
  const { user } = renderKit(<SettingsScreen {...props} />);
  const row = () => within(screen.getByRole("list")).getByRole("button", { name: t("personalLabels.quota") });
  await user.click(row());
  await screen.findByRole("dialog", { name: t("personalLabels.quota") });
  await user.click(screen.getByRole("button", { name: t("personalBack") }));
  expect(document.activeElement).toBe(row());
  expect(props.onClose).not.toHaveBeenCalled();
  await user.keyboard("{Escape}");
  expect(props.onClose).toHaveBeenCalledOnce();
});
