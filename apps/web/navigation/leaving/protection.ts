import type { DesktopBridge } from "@rurove/desktop-contract/bridge";
import type { DesktopProtection } from "@rurove/desktop-contract/lifecycle";
import { readActiveRecording } from "../../lib/active-recording";
import { reasonToStay } from "./at-stake";

export const NO_PROTECTION: DesktopProtection = { reason: null, sessionId: null };

/** What closing the window now would harm. */
export function currentDesktopProtection(): DesktopProtection {
  const reason = reasonToStay();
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
