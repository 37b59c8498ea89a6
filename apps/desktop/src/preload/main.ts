import type { DesktopEnvironment } from "@rurove/desktop-contract/bridge";
import { LOCAL_API_GLOBAL } from "@rurove/desktop-contract/local-api";
import { LOCALES } from "@rurove/desktop-contract/paths";
import { oneOf } from "@rurove/desktop-contract/record";
import { contextBridge, ipcRenderer } from "electron";
import {
  isLocalMainDocument,
  LOCAL_MAIN_DOCUMENT,
  LOCAL_STATUS_RETRY_CHANNEL,
} from "../wire/local-documents";
import { createBotStreamFacade } from "./bot-stream-facade";
import { createFacade } from "./desktop-facade";
import { createDownloadFacade } from "./download-facade";
import { applyThemeEarly } from "./early-theme";
import { interceptLinks } from "./link-interception";
import { createLocalApiFacade } from "./local-api-facade";
import { createNotificationFacade } from "./notification-facade";
import { readPageArguments } from "./page-arguments";
import { installLocalStatusRetry } from "./status-retry";
import { trackSubscriptions } from "./subscriptions";
import { createUpdateReminderFacade } from "./update-reminder-facade";

/**
 * Runs before the scripts of every document in the main window. What a document gets depends on what it is:
 * the application's page gets its bridge, the status page its button, everything else nothing.
 */

const { appOrigin, statusPage, renderer, locale } = readPageArguments(process.argv);
const address = location.href;

if (process.isMainFrame && renderer === LOCAL_MAIN_DOCUMENT && isLocalMainDocument(address)) {
  applyThemeEarly(document);
  const track = trackSubscriptions(window);
  const desktop = createFacade(ipcRenderer, track);
  if (appOrigin !== undefined && oneOf(locale, LOCALES)) {
    const environment: DesktopEnvironment = Object.freeze({ locale, browserOrigin: appOrigin });
    contextBridge.exposeInMainWorld("ruroveDesktopEnvironment", environment);
  }
  contextBridge.exposeInMainWorld("ruroveDesktop", desktop);
  contextBridge.exposeInMainWorld(
    LOCAL_API_GLOBAL,
    Object.freeze({
      ...createLocalApiFacade(ipcRenderer, track),
      ...createBotStreamFacade(ipcRenderer, track),
    }),
  );
  contextBridge.exposeInMainWorld("ruroveDownloads", createDownloadFacade(ipcRenderer, track));
  contextBridge.exposeInMainWorld("ruroveNotifications", createNotificationFacade(ipcRenderer));
  contextBridge.exposeInMainWorld("ruroveUpdateReminder", createUpdateReminderFacade(ipcRenderer, track));
  interceptLinks(document, appOrigin, desktop);
}

if (process.isMainFrame && statusPage === address) {
  installLocalStatusRetry(document, () => ipcRenderer.send(LOCAL_STATUS_RETRY_CHANNEL));
}
