import { askConsent } from "../navigation/leaving/ask-consent";
import type { LeaveReason } from "../navigation/leaving/at-stake";
import { useLeaveGuard } from "../navigation/leaving/use-leave-guard";
import { useApproval } from "./approval/approval-provider";
import { useEditing } from "./editing/editing-provider";

/** What would be lost or cut off if the page were left now */
export function useUnfinishedWork(): LeaveReason | null {
  const { isSaving, hasChanges } = useEditing();
  const { isBusy } = useApproval();
  if (isSaving || isBusy) return "busy";
  return hasChanges ? "unsaved" : null;
}

/** Asks before that happens. */
export function LeaveQuestion() {
  const { discard, canBeLeft } = useEditing();
  const { isBusy } = useApproval();
  const reason = useUnfinishedWork();
  useLeaveGuard(reason, async (proceed, cancel, way) => {
    // The next meeting doesn't wait for a slow network.
    if (canBeLeft && !isBusy && way === "page") return proceed();
    if (!reason || !(await askConsent(reason))) return cancel();
    discard();
    proceed();
  });
  return null;
}
