import { act, fireEvent, screen } from "@testing-library/react";
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { renderKit } from "../testing/render-kit";
import { KeyboardTooltip } from "./keyboard-tooltip";
import { useTooltip } from "./use-tooltip";

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

const wait = (ms: number) => act(() => vi.advanceTimersByTime(ms));
const tips = () => screen.queryAllByRole("tooltip").map((tip) => tip.textContent);

function Explained({ name }: { name: string }) {
  const { trigger, bubble } = useTooltip(`About ${name}`);
  return (
    <>
      <button type="button" {...trigger}>
        {name}
      </button>
      {bubble}
    </>
  );
}

test("a bubble waits for the pointer to rest, and the page shows one at a time", () => {
  renderKit(
    <>
      <Explained name="audio" />
      <Explained name="language" />
    </>,
  );
  const enter = (name: string, pointerType = "mouse") =>
    fireEvent.pointerEnter(screen.getByText(name), { pointerType });

  enter("audio", "touch");
  wait(1000);
  expect(tips()).toEqual([]);
  enter("audio");
  wait(299);
  expect(tips()).toEqual([]);
  wait(1);
  expect(tips()).toEqual(["About audio"]);
  enter("language");
  wait(300);
  expect(tips()).toEqual(["About language"]);
  fireEvent.pointerDown(screen.getByText("language"));
  expect(tips()).toEqual([]);
});

test("the pointer can travel from a trigger onto its tip", () => {
  renderKit(
    <KeyboardTooltip label="Pause">
      <button type="button">II</button>
    </KeyboardTooltip>,
  );
  const trigger = screen.getByText("II").parentElement as Element;
  fireEvent.click(trigger);
  expect(tips()).toEqual([]);
  fireEvent.pointerEnter(trigger);
  fireEvent.pointerLeave(trigger);
  wait(159);
  fireEvent.pointerEnter(screen.getByRole("tooltip"));
  wait(1000);
  expect(tips()).toEqual(["Pause"]);
  fireEvent.pointerLeave(screen.getByRole("tooltip"));
  wait(160);
  expect(tips()).toEqual([]);
});
