import { screen } from "@testing-library/react";
import { expect, test, vi } from "vitest";
import { renderKit } from "../testing/render-kit";
import { OptionPicker } from "./option-picker";

test.each<[string, keys: string, chosen: string[], looked: string[], closes: number]>([
  ["the next one is chosen", "{ArrowDown}{Enter}", ["weekly"], [], 1],
  ["the first and the last are the ends", "{End}{ArrowDown}{Home}{ArrowUp} ", ["none"], [], 1],
  ["what holds already is no choice", "{Enter}", [], [], 1],
  ["Escape only closes", "{ArrowDown}{Escape}", [], [], 1],
  ["one can be looked at without being chosen", "{ArrowDown}{Tab}{Enter}", [], ["weekly"], 0],
])("by keyboard: %s", async (_, keys, chosen, looked, closes) => {
  const [onChoose, onClose, run] = [vi.fn(), vi.fn(), vi.fn()];
  const options = ["none", "standard", "weekly", "sales"].map((value) => ({ value, label: value }));
  const { user } = renderKit(
    <OptionPicker
      label="Template"
      value="standard"
      groups={[{ options: options.slice(0, 1) }, { title: "More", options: options.slice(1) }]}
      action={{ label: "Preview", icon: null, run }}
      onChoose={onChoose}
      onClose={onClose}
    />,
  );
  expect(document.activeElement).toBe(screen.getByRole("combobox"));
  await user.keyboard(keys);
  expect(onChoose.mock.calls.flat()).toEqual(chosen);
  expect(run.mock.calls.flat()).toEqual(looked);
  expect(onClose).toHaveBeenCalledTimes(closes);
});
