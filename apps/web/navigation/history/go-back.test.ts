import { expect, it, vi } from "vitest";
import { canGoBackInApp, trackAppHistory } from "./app-history-stack";
import { stepByKeyboard } from "./go-back";

it("goes back from a control that the arrows move in, too, but not from a field with a caret", () => {
  const back = vi.fn();
  const end = stepByKeyboard(back);
  const pressIn = (type: "radio" | "checkbox" | "text") => {
    const control = document.body.appendChild(document.createElement("input"));
    control.type = type;
    const move = vi.fn((event: Event) => event.preventDefault());
    control.addEventListener("keydown", move);
    control.dispatchEvent(
      new KeyboardEvent("keydown", { key: "ArrowLeft", altKey: true, bubbles: true, cancelable: true }),
    );
    control.remove();
    return move;
  };
  expect(pressIn("radio")).not.toHaveBeenCalled();
  expect(pressIn("checkbox")).not.toHaveBeenCalled();
  expect(back).toHaveBeenCalledTimes(2);
  expect(pressIn("text")).toHaveBeenCalledOnce();
  expect(back).toHaveBeenCalledTimes(2);
  end();
});

it("returns to no page in a language that has been given up", () => {
  const open = (path: string) => {
    trackAppHistory(false, path);
    return canGoBackInApp();
  };
  expect(["/ja/meetings", "/ja/items", "/en/items", "/en/folders"].map(open)).toEqual([
    false,
    true,
    false,
    true,
  ]);
});
