import { useEffect, useRef, useState } from "react";
import { useTranslations } from "../messages";
import { createLeaveGuard, type LeaveQuestion } from "./leave-guard";
import { announceReasonChange, askConsent } from "./navigation-check";

/**
 * Asks before the page is left while `reason` says what would be lost: in the page's own way, or else in the dialog
 * that all pages share.
 */
export function useLeaveGuard(reason: LeaveQuestion["reason"], onLeave?: LeaveQuestion["onLeave"]): void {
  const leaveText = useTranslations("settings.navigation");
  const ask: LeaveQuestion["onLeave"] = (proceed, cancel) => {
    if (reason) void askConsent(reason, leaveText).then((isGiven) => (isGiven ? proceed() : cancel()));
  };
  const newest = { reason, onLeave: onLeave ?? ask };
  const question = useRef<LeaveQuestion>(newest);
  const [guard] = useState(() => createLeaveGuard(() => question.current));
  const isActive = reason !== null;

  // Effects run in this order: the newest question, then the guard, then the news of it.
  useEffect(() => {
    question.current = newest;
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
