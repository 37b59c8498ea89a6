import { expect, it, vi } from "vitest";
import { createTranslator } from "../messages";
import { createLeaveGuard } from "./leave-guard";
import { confirmLeave, type LeaveReason, pendingNavigationBlock } from "./navigation-check";

const guard = (reason: LeaveReason) => createLeaveGuard(() => ({ reason, onLeave: () => {} })).activate();

it.each<[LeaveReason, LeaveReason]>([
  ["recording", "unsaved"],
  ["unsaved", "recording"],
])("protects a recording beside unsaved words (%s before %s)", (first, second) => {
  const endFirst = guard(first);
  const endSecond = guard(second);
  expect(pendingNavigationBlock()).toBe("recording");
  endFirst();
  expect(pendingNavigationBlock()).toBe(second);
  endSecond();
  expect(pendingNavigationBlock()).toBeNull();
});

const isHeld = () => !window.dispatchEvent(new Event("beforeunload", { cancelable: true }));

it("asks once for everything on the page, about what weighs most, and then lets the window close", async () => {
  const answers = { recording: vi.fn((proceed) => proceed()), unsaved: vi.fn((proceed) => proceed()) };
  const ends = (["recording", "unsaved"] as const).map((reason) =>
    createLeaveGuard(() => ({ reason, onLeave: answers[reason] })).activate(),
  );
  expect(isHeld()).toBe(true);
  expect(await confirmLeave(createTranslator("ja", "settings.navigation"))).toBe("allow");
  expect(isHeld()).toBe(false);
  expect(answers.recording).toHaveBeenCalledOnce();
  expect(answers.unsaved).not.toHaveBeenCalled();

  ends.push(guard("unsaved"));
  expect(isHeld()).toBe(true);
  for (const end of ends) end();
});
