import type { DesktopBridge } from "@rurove/desktop-contract/bridge";
import { watchDesktopLifecycle } from "../../desktop/watch-desktop-lifecycle";
import { NO_PROTECTION, sendDesktopProtection } from "./protection";

/**
 * Nothing is at stake before sign-in, so every close is allowed. The report lets the shell go on with a close that
 * it held back while the page was loading.
 */
export function allowCloseWhileSignedOut(bridge: DesktopBridge | null): () => void {
  if (!bridge) return () => {};
  const stop = watchDesktopLifecycle(bridge, { requestClose: async () => "allow" });
  sendDesktopProtection(bridge, NO_PROTECTION);
  return stop;
}
