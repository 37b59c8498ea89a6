import { type Guard, giveUp, guardAgain, type LeaveReason, putAtStake, type WayOut } from "./at-stake";
import "./watch-ways-out";

/** Asks the member; the first of the two answers counts. */
export type OnLeave = (proceed: () => void, cancel: () => void, way: WayOut) => void;

/** Keeps the page from being left without a question while it has something at stake. */
export function createLeaveGuard() {
  let reason: LeaveReason | null = null;
  let ask: OnLeave = () => {};
  let survives: Guard["survives"] = () => false;
  const openQuestions = new Set<() => void>();

  const guard: Guard = {
    request(allow, onCancel, way = "page") {
      const asked = reason;
      let isOpen = true;
      const answer = (act: () => void) => () => {
        if (!isOpen) return;
        isOpen = false;
        openQuestions.delete(cancel);
        act();
      };
      const cancel = answer(() => {
        guardAgain();
        onCancel?.();
      });
      const proceed = answer(() => {
        giveUp(guard, asked);
        allow();
      });
      if (onCancel) openQuestions.add(cancel);
      ask(proceed, cancel, way);
    },
    survives: (way) => survives(way),
  };

  return {
    /** What is at stake from now on, or null, how to ask about it, and what does it no harm */
    protect(
      nextReason: LeaveReason | null,
      onLeave: OnLeave,
      isHarmless: Guard["survives"] = () => false,
    ): void {
      reason = nextReason;
      ask = onLeave;
      survives = isHarmless;
      putAtStake(guard, reason);
    },
    /** Whoever still waits for an answer learns that the page was not left. */
    dispose(): void {
      putAtStake(guard, null);
      for (const cancel of [...openQuestions]) cancel();
    },
  };
}
