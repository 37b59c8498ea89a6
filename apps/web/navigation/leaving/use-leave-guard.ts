import { useEffect, useState } from "react";
import { isPageLeft } from "../page-on-screen";
import { askConsent } from "./ask-consent";
import type { LeaveReason } from "./at-stake";
import { createLeaveGuard, type OnLeave } from "./leave-guard";

/**
 * Asks before the page is left while `reason` says what would be lost: in the page's own way, or else in the dialog
 * that all pages share.
 */
export function useLeaveGuard(reason: LeaveReason | null, onLeave?: OnLeave): void {
  const ask: OnLeave = (proceed, cancel) => {
    if (reason) void askConsent(reason).then((isGiven) => (isGiven ? proceed() : cancel()));
  };
  const [guard] = useState(createLeaveGuard);
  // Nobody leaves a page twice that is still on screen while the next one loads.
  useEffect(() => guard.protect(reason, onLeave ?? ask, (way) => way === "page" && isPageLeft()));
  useEffect(() => guard.dispose, [guard]);
}
