import { join } from "node:path";
import { setImmediate as nextTurn } from "node:timers/promises";
import { pathToFileURL } from "node:url";
import type { Locale } from "@rurove/desktop-contract/paths";
import {
  app,
  autoUpdater,
  type BrowserWindow,
  desktopCapturer,
  dialog,
  Menu,
  powerMonitor,
  powerSaveBlocker,
  shell,
} from "electron";
import { MESSAGES } from "../wire/channels";
import { localEntryUrl } from "../wire/local-documents";
import { createBridgeHandlers, serveBridge } from "./bridge/bridge-handlers";
import { createEventPublisher } from "./bridge/event-publisher";
import { createPageChannels } from "./bridge/page-channels";
import { TrustedWindowRegistry } from "./bridge/trusted-window-registry";
import { mountDesktopCapture } from "./capture/mount-desktop-capture";
import { captureHost, isMicrophoneAllowed } from "./capture/system-switches";
import { mountDownloads } from "./files/mount-downloads";
import { createPreviewAuthority } from "./files/preview-authority";
import { createUnkeptMarks } from "./files/unkept-marks";
import { LAYOUT } from "./layout";
import { installNativeLifecycle } from "./leaving/install-native-lifecycle";
import { relayPowerEvents } from "./leaving/power-events";
import { installRecordingPowerSave } from "./leaving/recording-power-save";
import { createWhenHarmless } from "./leaving/when-harmless";
import { admitMainDocument } from "./pages/document-admission";
import { createHandOff } from "./pages/hand-off";
import { installLocalProtocol } from "./pages/local-protocol";
import { createLocalStatus, LOAD_FAILED } from "./pages/local-status";
import { installNavigationGuards } from "./pages/navigation-guards";
import { createNotificationConsent } from "./pages/notification-consent";
import { createOpenOrTell } from "./pages/open-or-tell";
import { pagePolicy, speechSocketOrigin } from "./pages/page-policy";
import { installPermissionPolicy } from "./pages/permission-policy";
import { createProtection } from "./protection";
import { serveStorageLocally } from "./service/media/serve-storage-locally";
import { createSignedInMember } from "./service/member/signed-in-member";
import { mountLocalApi } from "./service/mount-local-api";
import { installFrameIsolation } from "./service/partition/frame-isolation";
import type { DesktopConfig } from "./startup/desktop-config";
import { rememberDisplayedLocale } from "./startup/launch-locale";
import { keepAliveFor } from "./startup/pending-disposals";
import { removeRetiredSignInFile } from "./startup/retired-files";
import { mountUpdates } from "./updates/mount-updates";
import { aboutBox } from "./windows/about-box";
import { installMiniWindow } from "./windows/install-mini-window";
import { installZoom } from "./windows/install-zoom";
import { openMiniWindow } from "./windows/open-mini-window";
import { bringForward, openWindow } from "./windows/open-window";
import { productMenu } from "./windows/product-menu";

/** Outside the bundle, because it has to open when the bundle is broken. */
const statusUrl = (locale: Locale): string => pathToFileURL(join(LAYOUT.local, `status-${locale}.html`)).href;

/**
 * Builds the main window and everything that serves it: first what all modules share, then each module with what it
 * needs of those above it. Their order at the end, when the page is gone, stands in one list below.
 */
export const createMainWindow = async (config: DesktopConfig): Promise<BrowserWindow> => {
  const window = openWindow(config, statusUrl(config.locale));
  // The browser makes the page ready while everything around it is built.
  await nextTurn();

  const contents = window.webContents;
  const partition = contents.session;
  const userData = app.getPath("userData");
  const apiOrigin = new URL(config.apiUrl).origin;
  const platform = process.platform as "win32" | "darwin" | "linux";
  const openUrl = (url: string) => shell.openExternal(url);

  // What everybody asks: what may be lost, who is signed in, which language is on show, which document is ours
  installFrameIsolation(partition);
  const protection = createProtection();
  const { isRecording } = protection;
  const member = createSignedInMember({ config, partition, openBrowser: openUrl, isRecording });
  const locale = rememberDisplayedLocale(config, partition.cookies);
  const openOrTell = createOpenOrTell({
    open: openUrl,
    locale: locale.current,
    show: (box) => dialog.showMessageBox(window, box),
  });
  const entryUrl = () => localEntryUrl(locale.current());
  const previews = createPreviewAuthority(contents, member);
  const registry = new TrustedWindowRegistry({ trustedPreviewChild: previews.isTrustedChild });
  const revoke = () => registry.revoke(contents.id);

  // The page's way to the shell and back
  const status = createLocalStatus({
    contents,
    statusUrl: () => statusUrl(locale.current()),
    entryUrl,
    revoke,
  });
  const channels = createPageChannels({ registry, isStatusPage: status.mayRetry });
  const openForPage = (url: string, purpose: string) => {
    // The sign-in screens and whoever waits for the browser's answer say by themselves that there is none.
    const isTold = purpose === "drive-folder" || member.session.current().status !== "signed-in";
    return isTold ? openUrl(url) : openOrTell(url);
  };
  const bridge = createBridgeHandlers(config, registry, openForPage, platform, process.windowsStore);
  const events = createEventPublisher(registry);
  bridge.registerModule("unkeptMarks", createUnkeptMarks(userData));
  serveBridge(channels, bridge);
  channels.listen(MESSAGES.retry, status.retry);
  channels.listen(MESSAGES.bringForward, () => bringForward(window));
  bridge.onCapabilitiesChanged((capabilities) => {
    events.publish(contents, "onCapabilitiesChanged", capabilities, registry.generationOf(contents.id));
  });

  // Nothing ends the page without its consent
  const lifecycle = installNativeLifecycle({
    window,
    app,
    registry,
    bridge,
    events,
    protection,
    ownerEpoch: member.authLifetime,
    showsStatusPage: status.isOnShow,
    entryUrl,
  });
  const powerSave = installRecordingPowerSave({ contents, blocker: powerSaveBlocker, protection });
  const stopPowerEvents = relayPowerEvents({ power: powerMonitor, contents, registry, events });

  // The packaged pages
  const brokenBundle = createWhenHarmless(protection, () => {
    revoke();
    // The scheme's own answer goes out first.
    setImmediate(() => status.failed(LOAD_FAILED, entryUrl(), true));
  });
  const pages = installLocalProtocol(partition, {
    directory: LAYOUT.pages,
    policy: pagePolicy(speechSocketOrigin(config)),
    failed: brokenBundle.request,
  });

  // The small window that stands in for this one during a meeting
  const mini = installMiniWindow({
    main: window,
    app,
    locale: locale.current,
    registry,
    bridge,
    events,
    claimDocument: pages.claimDocument,
    openWindow: openMiniWindow,
  });
  lifecycle.onAsking((isAsking) => {
    mini.stepAside(isAsking);
    // Wherever the window was left, its question has to be seen.
    if (isAsking) bringForward(window);
  });

  // What the page may do outside its window
  removeRetiredSignInFile(userData);
  serveStorageLocally(partition, config);
  installPermissionPolicy(partition, {
    admits: admitMainDocument(contents, registry),
    notifications: createNotificationConsent(userData),
    microphoneAllowed: isMicrophoneAllowed,
  });
  void mountDesktopCapture({ contents, registry, bridge, host: captureHost(), capturer: desktopCapturer });
  const handOff = createHandOff({ window, config, entryUrl, openUrl: openOrTell, protection });

  installZoom(window, userData);

  // The menu, with what the updater adds to it
  const menuActions = {
    reload: () => lifecycle.request("reload"),
    close: () => window.close(),
    about: () => void dialog.showMessageBox(window, aboutBox(locale.current(), app.getVersion())),
  };
  const updates = mountUpdates({
    window,
    app,
    native: autoUpdater,
    config,
    locale,
    registry,
    channels,
    protection,
    lifecycle,
    openUrl: openOrTell,
    tell: (text) => dialog.showErrorBox("RUROVE", text),
    renderMenu(items) {
      const menu = productMenu(locale.current(), menuActions, platform, items);
      Menu.setApplicationMenu(Menu.buildFromTemplate(menu));
    },
  });

  // Files on their way from the page to the user, and the page's way to the service
  const downloads = mountDownloads({
    contents,
    locale: locale.current,
    apiOrigin,
    registry,
    channels,
    member,
    previews,
    open: shell.openPath,
    reveal: shell.showItemInFolder,
  });
  const localApi = mountLocalApi({
    apiOrigin,
    partition,
    member,
    registry,
    channels,
    bridge,
    features: [downloads.feature],
  });

  installNavigationGuards({
    contents,
    registry,
    status,
    claimDocument: pages.claimDocument,
    admitsFrame: downloads.admitsFrame,
    handOff: handOff.open,
    moved: locale.moved,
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
      pages.dispose,
      lifecycle.dispose,
      updates.dispose,
      stopPowerEvents,
      powerSave.dispose,
      status.dispose,
      revoke,
      channels.dispose,
    ];
    for (const dispose of disposals) dispose();
  });

  // The guards and the status page deal with a load that fails.
  window.loadURL(localEntryUrl()).catch(() => {});
  return window;
};
