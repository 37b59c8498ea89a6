import { join } from "node:path";
import { setImmediate as nextTurn } from "node:timers/promises";
import { pathToFileURL } from "node:url";
import {
  app,
  autoUpdater,
  type BrowserWindow,
  desktopCapturer,
  dialog,
  ipcMain,
  Menu,
  powerMonitor,
  powerSaveBlocker,
  shell,
} from "electron";
import { LOCAL_STATUS_RETRY_CHANNEL, localEntryUrl } from "../wire/local-documents";
import { BRING_FORWARD_CHANNEL } from "../wire/notifications";
import { createBridgeHandlers } from "./bridge/bridge-handlers";
import { admitMainDocument } from "./bridge/document-admission";
import { createEventPublisher } from "./bridge/event-publisher";
import { serveBridge } from "./bridge/serve-bridge";
import { TrustedWindowRegistry } from "./bridge/trusted-window-registry";
import { mountDesktopCapture } from "./capture/mount-desktop-capture";
import { captureHost, isMicrophoneAllowed } from "./capture/system-switches";
import type { DesktopConfig } from "./config/desktop-config";
import { rememberDisplayedLocale } from "./config/launch-locale";
import { serveStorageLocally } from "./config/serve-storage-locally";
import { mountDownloads } from "./downloads/mount-downloads";
import { LAYOUT } from "./layout";
import { installNativeLifecycle } from "./lifecycle/install-native-lifecycle";
import { relayPowerEvents } from "./lifecycle/power-events";
import { installRecordingPowerSave } from "./lifecycle/recording-power-save";
import { mountLocalApi } from "./local-api/mount-local-api";
import { installMiniWindow } from "./mini-window/install-mini-window";
import { openMiniWindow } from "./mini-window/open-mini-window";
import { onMessage } from "./on-message";
import { createAfterRecording } from "./pages/after-recording";
import { installLocalProtocol } from "./pages/local-protocol";
import { createLocalStatus, LOAD_FAILED } from "./pages/local-status";
import { pagePolicy, speechSocketOrigin } from "./pages/page-policy";
import { installFrameIsolation } from "./sign-in/frame-isolation";
import { keepAliveFor } from "./startup/pending-disposals";
import { mountUpdates } from "./updates/mount-updates";
import { aboutBox } from "./window/about-box";
import { createHandOff } from "./window/hand-off";
import { installNavigationGuards } from "./window/navigation-guards";
import { createNotificationConsent, NOTIFICATION_CONSENT_FILE } from "./window/notification-consent";
import { bringForward, openWindow } from "./window/open-window";
import { installPermissionPolicy } from "./window/permission-policy";
import { productMenu } from "./window/product-menu";
import { removeRetiredSignInFile } from "./window/retired-files";

/**
 * Builds the main window and everything that serves it. Modules are mounted from the inside out, each with what
 * it needs of the earlier ones; their order at the end, when the page is gone, stands in one list below.
 */
export const createMainWindow = async (config: DesktopConfig): Promise<BrowserWindow> => {
  const userData = app.getPath("userData");
  const entryUrl = localEntryUrl();
  // Outside the bundle, because it has to open when the bundle is broken.
  const statusUrl = pathToFileURL(join(LAYOUT.local, `status-${config.locale}.html`)).href;
  const window = openWindow(config, statusUrl);
  // The browser makes the page ready while everything around it is built.
  await nextTurn();
  const contents = window.webContents;
  const { session } = contents;

  // Which document is on show, and whether it is ours
  const registry = new TrustedWindowRegistry({
    trustedPreviewChild: (frame) => downloads.isTrustedChild(frame),
  });
  const revoke = () => registry.revoke(contents.id);
  const generation = () => registry.generationOf(contents.id);
  const status = createLocalStatus({ contents, statusUrl, entryUrl, revoke });
  const stopRetry = onMessage(ipcMain, LOCAL_STATUS_RETRY_CHANNEL, (message, ...args) => {
    status.retry(message, args);
  });

  // The page's way to the shell and back
  const openUrl = (url: string) => shell.openExternal(url);
  const platform = process.platform as "win32" | "darwin" | "linux";
  const bridge = createBridgeHandlers(config, registry, openUrl, platform, process.windowsStore);
  const closeBridge = serveBridge(ipcMain, bridge);
  const events = createEventPublisher(registry);
  const stopCapabilityEvents = bridge.onCapabilitiesChanged((capabilities) => {
    events.publish(contents, "onCapabilitiesChanged", capabilities, generation());
  });

  // Nothing ends the page without its consent
  const lifecycle = installNativeLifecycle({
    window,
    app,
    registry,
    bridge,
    events,
    ownerEpoch: () => localApi.authLifetime(),
    showsStatusPage: () => contents.getURL() === statusUrl,
    executeUpdate: () => updates.install(),
    protectionChanged() {
      // A page that is being left has not reported the end of its recording.
      if (protection()) brokenBundle.settle();
      powerSave.update();
      updates.protectionChanged();
    },
    asking(on) {
      mini.stepAside(on);
      // Wherever the window was left, its question has to be seen.
      if (on) bringForward(window);
    },
  });
  const protection = lifecycle.guard.currentProtection;
  const isRecording = () => protection()?.reason === "recording";
  const powerSave = installRecordingPowerSave({ contents, blocker: powerSaveBlocker, protection });
  const stopPowerEvents = relayPowerEvents({ power: powerMonitor, contents, registry, events });

  // The packaged pages
  const brokenBundle = createAfterRecording({
    isRecording,
    run() {
      revoke();
      // The scheme's own answer goes out first.
      setImmediate(() => status.failed(LOAD_FAILED, entryUrl, true));
    },
  });
  const pages = installLocalProtocol(session, {
    directory: LAYOUT.pages,
    policy: pagePolicy(speechSocketOrigin(config)),
    failed: brokenBundle.request,
  });

  // The small window that stands in for this one during a meeting
  const mini = installMiniWindow({
    main: window,
    app,
    locale: config.locale,
    registry,
    bridge,
    events,
    claimDocument: pages.claimDocument,
    openWindow: openMiniWindow,
  });

  // What the page may do outside its window
  removeRetiredSignInFile(userData);
  installFrameIsolation(session);
  serveStorageLocally(session, config);
  installPermissionPolicy(session, {
    admits: admitMainDocument(contents, registry),
    notifications: createNotificationConsent(join(userData, NOTIFICATION_CONSENT_FILE)),
    microphoneAllowed: isMicrophoneAllowed,
  });
  void mountDesktopCapture({ contents, registry, bridge, host: captureHost(), capturer: desktopCapturer });
  const stopBringForward = onMessage(ipcMain, BRING_FORWARD_CHANNEL, (message) => {
    if (registry.trusts(message, "notifications")) bringForward(window);
  });
  const handOff = createHandOff({ window, config, openUrl, protection });

  // The menu, with what the updater adds to it
  const menuActions = {
    reload: () => lifecycle.request("reload"),
    close: () => window.close(),
    about: () => void dialog.showMessageBox(window, aboutBox(config.locale, app.getVersion())),
  };
  const updates = mountUpdates({
    window,
    app,
    native: autoUpdater,
    config,
    registry,
    guard: lifecycle.guard,
    ipc: ipcMain,
    openUrl,
    renderMenu(items) {
      const menu = productMenu(config.locale, menuActions, platform, items);
      Menu.setApplicationMenu(Menu.buildFromTemplate(menu));
    },
  });

  // Files on their way from the page to the user
  const downloads = mountDownloads({
    contents,
    locale: config.locale,
    apiOrigin: new URL(config.apiUrl).origin,
    registry,
    ipc: ipcMain,
    session: {
      epoch: () => localApi.epoch(),
      verifyEpoch: () => localApi.verifyEpoch(),
      authLifetime: () => localApi.authLifetime(),
    },
    open: shell.openPath,
    reveal: shell.showItemInFolder,
  });

  // Who is signed in, and the page's way to the service
  const localApi = mountLocalApi({
    config,
    partition: session,
    ipc: ipcMain,
    registry,
    bridge,
    openBrowser: openUrl,
    isRecording,
    artifacts: downloads.producer,
  });

  installNavigationGuards({
    contents,
    registry,
    status,
    claimDocument: pages.claimDocument,
    admitsFrame: downloads.admitsFrame,
    handOff: handOff.open,
    moved: rememberDisplayedLocale(config, session.cookies),
    followers: [
      localApi,
      downloads,
      handOff,
      lifecycle,
      { replaced: mini.ownerLost },
      { replaced: brokenBundle.forget },
    ],
  });

  contents.once("destroyed", () => {
    keepAliveFor(localApi.dispose());
    const disposals = [
      mini.dispose,
      downloads.dispose,
      stopBringForward,
      pages.dispose,
      lifecycle.dispose,
      updates.dispose,
      stopPowerEvents,
      powerSave.dispose,
      status.dispose,
      stopRetry,
      stopCapabilityEvents,
      revoke,
      closeBridge,
    ];
    for (const dispose of disposals) dispose();
  });

  // The guards and the status page deal with a load that fails.
  window.loadURL(entryUrl).catch(() => {});
  return window;
};
