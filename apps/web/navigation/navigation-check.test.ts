import { expect, it } from "vitest";
import { createLeaveGuard } from "./leave-guard";
import { type LeaveReason, pendingNavigationBlock } from "./navigation-check";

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
