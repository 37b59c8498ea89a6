import "./first-language";
import { createRoot } from "react-dom/client";
import { getDesktopBridge } from "../desktop/bridge";
import { probeSystemAudioSupport } from "../desktop/system-audio";
import { forgetOutdated } from "../kept-here/forget-outdated";
import { takeReloadedActiveRecording } from "../lib/active-recording";
import { readLaterScripts } from "../lib/loaded-later";
import { localeOfPath } from "../lib/locales";
import { resumeRecordingPath } from "../lib/paths";
import { loadMessages } from "../messages";
import { getAppLocation, navigateTo } from "../navigation/hash-router";
import { installLinkRouter } from "../navigation/link-router";
import { installBridgedEventSource } from "../service/bridged-event-source";
import { everyServiceHour } from "../service/service-time";
import { applyStoredTheme } from "../theme";
import { AppRoot } from "./app-root";
import { loadLaterPages } from "./routes";

// Before anything is drawn, so that no page flashes in the other theme.
applyStoredTheme();

// After a crash the window opens on the meetings, and nobody there would know that the recording has stopped.
const interrupted = takeReloadedActiveRecording();
if (interrupted)
  navigateTo(resumeRecordingPath(localeOfPath(getAppLocation().pathname), interrupted), "replace");

everyServiceHour((now) => void forgetOutdated(now));
installLinkRouter(document);
installBridgedEventSource();

void Promise.all([
  loadMessages(localeOfPath(getAppLocation().pathname)),
  probeSystemAudioSupport(getDesktopBridge()),
]).then(
  () => {
    createRoot(document.getElementById("root") as HTMLElement).render(<AppRoot />);
    requestIdleCallback(() => {
      // Nobody waits for them later, and no update can take them away. Whoever needs them now sees to a failure.
      loadLaterPages().catch(() => {});
      readLaterScripts();
    });
  },
  // An update is replacing the files. The shell checks them for each page that begins, and says if they stay broken.
  () => setTimeout(() => window.location.reload(), 1000),
);
