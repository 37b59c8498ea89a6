import { minutesProfiles } from "@rurove/api-client/minutes-profiles";
import type { MinutesItem } from "@rurove/api-client/resources/minutes";
import { screen } from "@testing-library/react";
import { expect, test, vi } from "vitest";
import { createTranslator } from "../../messages/create-translator";
import { renderKit } from "../../ui/testing/render-kit";
import { ItemSheet } from "./item-sheet";

const t = createTranslator("ja", "common.review");

test("an item without a title is not taken over", async () => {
  const onApply = vi.fn();
  const item = { type: "task", title: " ", detail: "" } as MinutesItem;
  const ignored = { onChange: vi.fn(), onType: vi.fn(), onDelete: vi.fn(), onClose: vi.fn() };
  const { user } = renderKit(
    <ItemSheet item={item} profile={minutesProfiles.ja} lacksTitle={false} onApply={onApply} {...ignored} />,
  );
  await user.click(screen.getByRole("button", { name: t("phone.itemApply") }));
  expect(onApply).not.toHaveBeenCalled();
  expect(screen.getByText(t("titleRequired"))).toBeTruthy();
  expect(document.activeElement).toBe(screen.getByLabelText(t("itemTitle")));
});
