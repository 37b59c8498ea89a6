import type { DesktopBridge } from "@rurove/desktop-contract/bridge";
import { useEffect } from "react";
import { useLocale } from "use-intl";
import { getDesktopBridge } from "../desktop/bridge";
import { notifyRecordingPower } from "../desktop/recording-power-owner";
import { subscribeSafely } from "../desktop/subscribe-safely";
import { watchDesktopLifecycle } from "../desktop/watch-desktop-lifecycle";
import { ACTIVE_RECORDING_CHANGE_EVENT } from "../lib/active-recording";
import { useTranslations } from "../messages";
import { installAdminLinkInterceptor } from "../navigation/admin-link-interceptor";
import { goBack, stepByKeyboard } from "../navigation/go-back";
import {
  confirmLeave,
  type LeaveText,
  NAVIGATION_REASON_CHANGE_EVENT,
  resetNavigationPermission,
} from "../navigation/navigation-check";
import { currentDesktopProtection, NO_PROTECTION, sendDesktopProtection } from "../navigation/protection";

/** Lets the shell take part in what the page guards: closing, sleep, and links that leave for the browser. */
export function DesktopIntegration() {
  const t = useTranslations("settings.navigation");
  useEffect(() => {
    const bridge = getDesktopBridge();
    return bridge ? integrate(bridge, t) : undefined;
  }, [t]);
  const locale = useLocale();
  useEffect(() => stepByKeyboard(() => goBack(locale, t)), [locale, t]);
  return null;
}

function integrate(bridge: DesktopBridge, leaveText: LeaveText): () => void {
  const report = () => sendDesktopProtection(bridge, currentDesktopProtection());
  const endInterceptor = installAdminLinkInterceptor();
  const endLifecycle = watchDesktopLifecycle(
    bridge,
    { requestClose: () => confirmLeave(leaveText), closeFailed: resetNavigationPermission },
    notifyRecordingPower,
  );
  // The shell asks for a fresh report by sending its capabilities again.
  const endCapabilities = subscribeSafely(() => bridge.onCapabilitiesChanged(report));
  window.addEventListener(NAVIGATION_REASON_CHANGE_EVENT, report);
  window.addEventListener(ACTIVE_RECORDING_CHANGE_EVENT, report);
  report();
  return () => {
    endCapabilities();
    endLifecycle();
    endInterceptor();
    window.removeEventListener(NAVIGATION_REASON_CHANGE_EVENT, report);
    window.removeEventListener(ACTIVE_RECORDING_CHANGE_EVENT, report);
    sendDesktopProtection(bridge, NO_PROTECTION);
  };
}
