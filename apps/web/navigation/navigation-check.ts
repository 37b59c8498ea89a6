import type { Translator } from "../messages/translator";
import { askToLeave, closeLeavePrompt } from "./leave-prompt";

/**
 * Before anything leaves the page it asks whether work is at stake there. Whoever guards the page answers on the
 * spot, by filling the detail of the event.
 */
export const NAVIGATION_CHECK_EVENT = "corvanel:navigation-check";
export const NAVIGATION_PERMISSION_RESET_EVENT = "corvanel:navigation-permission-reset";
export const NAVIGATION_REASON_CHANGE_EVENT = "corvanel:navigation-reason-change";

export type LeaveReason = "recording" | "unsaved" | "busy";

export interface NavigationCheckDetail {
  reason?: LeaveReason;
  /** Lets the page be left without further questions. */
  permit?: () => void;
  /** Asks the member, in the page's own way where it has one. */
  request?: (allow: () => void, cancel?: () => void) => void;
}

/** The message for each reason, in the page's language. */
export type LeaveText = Translator<"settings.navigation">;

export function checkNavigation(): NavigationCheckDetail {
  const detail: NavigationCheckDetail = {};
  window.dispatchEvent(new CustomEvent(NAVIGATION_CHECK_EVENT, { detail }));
  return detail;
}

export const pendingNavigationBlock = (): LeaveReason | null => checkNavigation().reason ?? null;

/** Asks for consent to leave for good: closing, reloading, quitting. */
export async function confirmLeave(text: LeaveText): Promise<"allow" | "cancel"> {
  const { reason, permit, request } = checkNavigation();
  if (request) {
    return new Promise((resolve) =>
      request(
        () => resolve("allow"),
        () => resolve("cancel"),
      ),
    );
  }
  if (!reason) return "allow";
  const isAllowed = await askConsent(reason, text);
  if (isAllowed) permit?.();
  return isAllowed ? "allow" : "cancel";
}

/**
 * Whether the caller may navigate at once. Where something is at stake the answer is no, and the continuation runs
 * once the member has agreed.
 */
export function confirmNavigation(text: LeaveText, continuation: () => void = () => {}): boolean {
  const { reason, request } = checkNavigation();
  if (request) request(continuation);
  else if (reason) void askConsent(reason, text).then((isAllowed) => isAllowed && continuation());
  return !request && !reason;
}

/** Unsaved work may be given up; a recording or a running save may not. */
export function askConsent(reason: LeaveReason, text: LeaveText): Promise<boolean> {
  const hasChoice = reason === "unsaved";
  const answer = askToLeave(text(reason), hasChoice);
  if (hasChoice) return answer;
  // Once it is over, nobody is told any longer to wait for it.
  const closeWhenOver = () => {
    if (!pendingNavigationBlock()) closeLeavePrompt();
  };
  window.addEventListener(NAVIGATION_REASON_CHANGE_EVENT, closeWhenOver);
  return answer.finally(() => window.removeEventListener(NAVIGATION_REASON_CHANGE_EVENT, closeWhenOver));
}

/** Guards that had let the page go guard again, because it stayed after all. */
export const resetNavigationPermission = () =>
  window.dispatchEvent(new Event(NAVIGATION_PERMISSION_RESET_EVENT));

export const announceReasonChange = () => window.dispatchEvent(new Event(NAVIGATION_REASON_CHANGE_EVENT));
