import { screen } from "@testing-library/react";
import { expect, test, vi } from "vitest";
import { renderKit } from "../testing/render-kit";
import { PopoverMenu } from "./popover-menu";

const focusedText = () => document.activeElement?.textContent;

test("the arrow keys go round the enabled entries, from the checked one", async () => {
  const onSelect = vi.fn();
  const items = [
    { key: "ja", label: "Japanese", checked: false, onSelect },
    { key: "en", label: "English", checked: false, disabled: true, onSelect },
    { key: "vi", label: "Vietnamese", checked: true, onSelect },
  ];
  const { user } = renderKit(<PopoverMenu label="Language" items={items} />);
  await user.click(screen.getByRole("button", { name: "Language" }));
  expect(focusedText()).toBe("Vietnamese");
  await user.keyboard("{ArrowDown}");
  expect(focusedText()).toBe("Japanese");
  await user.keyboard("{ArrowUp}{ArrowUp}");
  expect(focusedText()).toBe("Japanese");
});

test("an entry acts after the menu has gone and its button has the focus", async () => {
  const seen = vi.fn();
  const items = [{ key: "delete", label: "Delete", onSelect: () => seen(document.activeElement?.ariaLabel) }];
  const { user } = renderKit(<PopoverMenu label="Actions" items={items} />);
  await user.click(screen.getByRole("button", { name: "Actions" }));
  await user.keyboard("{Enter}");
  expect(seen).toHaveBeenCalledExactlyOnceWith("Actions");
  expect(screen.queryByRole("menu")).toBeNull();
});
