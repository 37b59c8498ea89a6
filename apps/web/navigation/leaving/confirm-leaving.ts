import { askConsent } from "./ask-consent";
import { heaviestStake, type LeaveReason, type WayOut } from "./at-stake";

/**
 * Whether the caller may navigate at once. Where something is at stake the answer is no, and the continuation runs
 * once the member has agreed.
 */
export function confirmNavigation(continuation: () => void, way: WayOut = "page"): boolean {
  const stake = heaviestStake(way);
  stake?.guard.request(continuation, undefined, way);
  return !stake;
}

/** Asks for consent to leave for good: closing, reloading, quitting. */
export async function confirmLeave(way?: WayOut): Promise<"allow" | "cancel"> {
  const stake = heaviestStake();
  if (!stake) return (await mayLeaveScripts()) ? "allow" : "cancel";
  return new Promise((resolve) =>
    stake.guard.request(
      () => resolve("allow"),
      () => resolve("cancel"),
      way,
    ),
  );
}

/**
 * For scripts that cannot import, such as those of a test that drives the window. They guard the page by filling the
 * detail of this event.
 */
export const NAVIGATION_CHECK_EVENT = "corvanel:navigation-check";

async function mayLeaveScripts(): Promise<boolean> {
  const detail: { reason?: LeaveReason; permit?: () => void } = {};
  window.dispatchEvent(new CustomEvent(NAVIGATION_CHECK_EVENT, { detail }));
  const isAllowed = !detail.reason || (await askConsent(detail.reason));
  if (isAllowed) detail.permit?.();
  return isAllowed;
}
