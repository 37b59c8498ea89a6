import { act, fireEvent, screen } from "@testing-library/react";
import { useState } from "react";
import { expect, test, vi } from "vitest";
import { Button } from "../index";
import { renderKit } from "../testing/render-kit";

const pressAgain = (element: Element) => {
  // False where the press is held back: it would take the focus and mark words.
  const isTaken = fireEvent.mouseDown(element, { detail: 2 });
  fireEvent.click(element, { detail: 2 });
  return isTaken;
};

/** Stops, and lets nobody stop without a second thought: React keeps the button's element for what comes next. */
function Recorder({ onCreate }: { onCreate: () => void }) {
  const [isOver, setOver] = useState(false);
  return isOver ? (
    <>
      <Button onClick={onCreate}>Create</Button>
      <p>Uses 6 credits</p>
    </>
  ) : (
    <Button onClick={() => setOver(true)}>Stop</Button>
  );
}

test("the second half of a double click presses nothing that the first one has brought", async () => {
  const onCreate = vi.fn();
  const { user } = renderKit(<Recorder onCreate={onCreate} />);
  await user.click(screen.getByRole("button"));
  expect(pressAgain(screen.getByRole("button", { name: "Create" }))).toBe(false);
  expect(pressAgain(screen.getByText("Uses 6 credits"))).toBe(false);
  expect(onCreate).not.toHaveBeenCalled();
  await user.click(screen.getByRole("button", { name: "Create" }));
  expect(onCreate).toHaveBeenCalledOnce();
});

function Counter() {
  const [count, setCount] = useState(1);
  return <Button onClick={() => setCount(count + 1)}>{`Faster: ${count}`}</Button>;
}

test("quick presses on one control all count, also while it tells another number", async () => {
  renderKit(<Counter />);
  const button = screen.getByRole("button");
  act(() => button.click());
  pressAgain(button);
  pressAgain(button);
  expect(button.textContent).toBe("Faster: 4");
});

test("a held key presses once, and still writes lines", () => {
  const { container } = renderKit(
    <>
      <Button>Approve</Button>
      <textarea />
    </>,
  );
  const isTaken = (element: Element | null, repeat: boolean) =>
    fireEvent.keyDown(element as Element, { key: "Enter", repeat });
  expect(isTaken(screen.getByRole("button"), false)).toBe(true);
  expect(isTaken(screen.getByRole("button"), true)).toBe(false);
  expect(isTaken(container.querySelector("textarea"), true)).toBe(true);
});
