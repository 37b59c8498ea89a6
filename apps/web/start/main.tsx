import { createRoot } from "react-dom/client";
import { getDesktopBridge } from "../desktop/bridge";
import { installBridgedEventSource } from "../desktop/bridged-event-source";
import { getDesktopEnvironment } from "../desktop/environment";
import { installLinkRouter } from "../desktop/link-router";
import { probeSystemAudioSupport } from "../desktop/system-audio";
import { defaultAppLocale } from "../lib/locales";
import { getAppLocation, navigateTo } from "../navigation/hash-router";
import { applyStoredTheme } from "../theme";
import { AppRoot } from "./app-root";

// Before anything is drawn, so that no page flashes in the other theme.
applyStoredTheme();

if (!/^\/(ja|en|vi)(\/|$)/.test(getAppLocation().pathname))
  navigateTo(`/${getDesktopEnvironment()?.locale ?? defaultAppLocale}/meetings`, "replace");

installLinkRouter(document);
installBridgedEventSource();

void probeSystemAudioSupport(getDesktopBridge()).then(() => {
  createRoot(document.getElementById("root") as HTMLElement).render(<AppRoot />);
});
