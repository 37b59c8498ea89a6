import type { DesktopBridge } from "@rurove/desktop-contract/bridge";
import { useEffect } from "react";
import { useLocale } from "use-intl";
import { getDesktopBridge } from "../desktop/bridge";
import { notifyRecordingPower } from "../desktop/recording-power-owner";
import { subscribeSafely } from "../desktop/subscribe-safely";
import { watchDesktopLifecycle } from "../desktop/watch-desktop-lifecycle";
import { installAdminLinkInterceptor } from "../navigation/admin-link-interceptor";
import { goBack, stepByKeyboard } from "../navigation/history/go-back";
import { guardAgain, subscribeAtStake } from "../navigation/leaving/at-stake";
import { confirmLeave } from "../navigation/leaving/confirm-leaving";
import {
  currentDesktopProtection,
  NO_PROTECTION,
  sendDesktopProtection,
} from "../navigation/leaving/protection";

/** Lets the shell take part in what the page guards: closing, sleep, and links that leave for the browser. */
export function DesktopIntegration() {
  useEffect(() => {
    const bridge = getDesktopBridge();
    return bridge ? integrate(bridge) : undefined;
  }, []);
  const locale = useLocale();
  useEffect(() => stepByKeyboard(() => goBack(locale)), [locale]);
  return null;
}

function integrate(bridge: DesktopBridge): () => void {
  const report = () => sendDesktopProtection(bridge, currentDesktopProtection());
  const endInterceptor = installAdminLinkInterceptor();
  const endLifecycle = watchDesktopLifecycle(
    bridge,
    {
      requestClose: (action) => confirmLeave(action === "quit" ? "close" : action),
      closeFailed: guardAgain,
    },
    notifyRecordingPower,
  );
  // The shell asks for a fresh report by sending its capabilities again.
  const endCapabilities = subscribeSafely(() => bridge.onCapabilitiesChanged(report));
  const endReports = subscribeAtStake(report);
  report();
  return () => {
    endCapabilities();
    endLifecycle();
    endInterceptor();
    endReports();
    sendDesktopProtection(bridge, NO_PROTECTION);
  };
}
