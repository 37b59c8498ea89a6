import { useEffect, useRef, useState } from "react";
import { createLeaveGuard, type LeaveQuestion } from "./leave-guard";
import { announceReasonChange } from "./navigation-check";

/** Asks before the page is left while `reason` says what would be lost. */
export function useLeaveGuard(
  reason: LeaveQuestion["reason"],
  onLeave?: LeaveQuestion["onLeave"],
  confirm?: LeaveQuestion["confirm"],
): void {
  const question = useRef<LeaveQuestion>({ reason, onLeave, confirm });
  const [guard] = useState(() => createLeaveGuard(() => question.current));
  const isActive = reason !== null;

  // Effects run in this order: the newest question, then the guard, then the news of it.
  useEffect(() => {
    question.current = { reason, onLeave, confirm };
  });
  useEffect(() => (isActive ? guard.activate() : undefined), [guard, isActive]);
  // biome-ignore lint/correctness/useExhaustiveDependencies: every change of the reason is announced
  useEffect(() => {
    announceReasonChange();
    return () => {
      announceReasonChange();
    };
  }, [reason]);
  useEffect(() => guard.dispose, [guard]);
}
