import { expect, it, vi } from "vitest";
import { type LeaveReason, reasonToStay } from "./at-stake";
import { confirmLeave } from "./confirm-leaving";
import { createLeaveGuard, type OnLeave } from "./leave-guard";

const guard = (reason: LeaveReason, onLeave: OnLeave = () => {}) => {
  const { protect, dispose } = createLeaveGuard();
  protect(reason, onLeave);
  return dispose;
};

it.each<[LeaveReason, LeaveReason]>([
  ["recording", "unsaved"],
  ["unsaved", "recording"],
])("protects a recording beside unsaved words (%s before %s)", (first, second) => {
  const endFirst = guard(first);
  const endSecond = guard(second);
  expect(reasonToStay()).toBe("recording");
  endFirst();
  expect(reasonToStay()).toBe(second);
  endSecond();
  expect(reasonToStay()).toBeNull();
});

const isHeld = () => !window.dispatchEvent(new Event("beforeunload", { cancelable: true }));

it("asks once for everything on the page, about what weighs most, and then lets the window close", async () => {
  const answers = {
    recording: vi.fn<OnLeave>((proceed) => proceed()),
    unsaved: vi.fn<OnLeave>((proceed) => proceed()),
  };
  const ends = (["recording", "unsaved"] as const).map((reason) => guard(reason, answers[reason]));
  expect(isHeld()).toBe(true);
  expect(await confirmLeave()).toBe("allow");
  expect(isHeld()).toBe(false);
  expect(answers.recording).toHaveBeenCalledOnce();
  expect(answers.unsaved).not.toHaveBeenCalled();

  ends.push(guard("unsaved"));
  expect(isHeld()).toBe(true);
  for (const end of ends) end();
});

it("doesn't give up a recording that began while the member was asked about some words", async () => {
  let agree = () => {};
  const endWords = guard("unsaved", (proceed) => {
    agree = proceed;
  });
  const leaving = confirmLeave();
  const endRecording = guard("recording", (_, cancel) => cancel());
  agree();
  expect(await leaving).toBe("allow");
  expect([isHeld(), reasonToStay()]).toEqual([true, "recording"]);

  // The page stays, so the words count again too.
  expect(await confirmLeave()).toBe("cancel");
  endRecording();
  expect(reasonToStay()).toBe("unsaved");
  endWords();
});
