import { expect, it, vi } from "vitest";
import { stepByKeyboard } from "./go-back";

it("goes back from a control that the arrows move in, too, but not from a field", () => {
  const back = vi.fn();
  const end = stepByKeyboard(back);
  const pressIn = (name: "button" | "input") => {
    const control = document.body.appendChild(document.createElement(name));
    const move = vi.fn((event: Event) => event.preventDefault());
    control.addEventListener("keydown", move);
    control.dispatchEvent(
      new KeyboardEvent("keydown", { key: "ArrowLeft", altKey: true, bubbles: true, cancelable: true }),
    );
    control.remove();
    return move;
  };
  expect(pressIn("button")).not.toHaveBeenCalled();
  expect(back).toHaveBeenCalledOnce();
  expect(pressIn("input")).toHaveBeenCalledOnce();
  expect(back).toHaveBeenCalledOnce();
  end();
});
