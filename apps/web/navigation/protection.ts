import type { DesktopBridge } from "@rurove/desktop-contract/bridge";
import type { DesktopProtection } from "@rurove/desktop-contract/lifecycle";
import { readActiveRecording } from "../lib/active-recording";
import { pendingNavigationBlock } from "./navigation-check";

export const NO_PROTECTION: DesktopProtection = { reason: null, sessionId: null };

/** What closing the window now would harm. */
export function currentDesktopProtection(): DesktopProtection {
  const reason = pendingNavigationBlock();
  if (reason !== "recording") return { reason, sessionId: null };
  const sessionId = readActiveRecording();
  return sessionId ? { reason, sessionId } : { reason: "busy", sessionId: null };
}

/** The shell takes it or leaves it. */
export function sendDesktopProtection(bridge: DesktopBridge, protection: DesktopProtection): void {
  Promise.resolve()
    .then(() => bridge.setProtection(protection))
    .catch(() => {});
}
