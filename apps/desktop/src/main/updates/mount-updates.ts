import { once } from "node:events";
import { existsSync } from "node:fs";
import { join } from "node:path";
import { downloadPageUrl } from "@rurove/desktop-contract/product-site";
import type { App, AutoUpdater, BrowserWindow, MenuItemConstructorOptions } from "electron";
import { CALLS } from "../../wire/channels";
import type { PageChannels } from "../bridge/page-channels";
import type { TrustedWindowRegistry } from "../bridge/trusted-window-registry";
import { LAYOUT } from "../layout";
import type { InstalledNativeLifecycle } from "../leaving/install-native-lifecycle";
import type { Protection } from "../protection";
import type { DesktopConfig } from "../startup/desktop-config";
import type { DisplayedLocale } from "../startup/launch-locale";
import { keepAliveFor } from "../startup/pending-disposals";
import { createDesktopUpdater } from "./desktop-updater";
import { createLinuxUpdateNotice } from "./linux-update-notice";
import { readUpdateFeed } from "./read-update-feed";
import { installUpdateActions } from "./update-actions";
import type { DesktopUpdateConfig } from "./update-config";
import { createUpdateReminder } from "./update-reminder";
import { scheduleUpdateChecks } from "./update-schedule";

const FIRST_RUN_ARGUMENT = "--squirrel-firstrun";

export interface UpdatesOptions {
  readonly window: BrowserWindow;
  readonly app: App;
  readonly native: AutoUpdater;
  readonly config: DesktopConfig;
  readonly locale: DisplayedLocale;
  readonly registry: TrustedWindowRegistry;
  readonly channels: PageChannels;
  readonly protection: Protection;
  readonly lifecycle: InstalledNativeLifecycle;
  readonly openUrl: (url: string) => Promise<unknown>;
  readonly renderMenu: (items: readonly MenuItemConstructorOptions[]) => void;
  readonly tell: (text: string) => void;
}

/** Keeps the application current: by itself where the platform can install, by a word to the user on Linux. */
export const mountUpdates = ({
  window,
  app,
  native,
  config,
  locale,
  registry,
  channels,
  protection,
  lifecycle,
  openUrl,
  renderMenu,
  tell,
}: UpdatesOptions) => {
  const updateConfig: DesktopUpdateConfig = {
    channel: config.releaseChannel,
    updateUrl: config.updateUrl,
    currentVersion: app.getVersion(),
    platform: process.platform,
    arch: process.arch,
    packaged: app.isPackaged,
    firstRun: process.argv.includes(FIRST_RUN_ARGUMENT),
    storeManaged: process.windowsStore === true,
  };
  const updater = createDesktopUpdater({
    config: updateConfig,
    native,
    guard: lifecycle.guard,
    readFeed: readUpdateFeed,
    closeWindow: () => window.close(),
    changed() {
      actions.refresh();
      reminder.refresh();
    },
  });
  const actions = installUpdateActions({ updater, locale: locale.current, render: renderMenu, tell });

  const linux = process.platform === "linux";
  const notice = createLinuxUpdateNotice({
    config: updateConfig,
    readFeed: readUpdateFeed,
    found: () => reminder.refresh(),
    isInstalled: (version) => existsSync(join(LAYOUT.versions, version)),
  });
  const reminder = createUpdateReminder({
    contents: window.webContents,
    registry,
    protection,
    ready: linux ? notice.available : () => updater.actions().install,
    install: linux ? () => void openUrl(downloadPageUrl(locale.current())).catch(() => {}) : actions.install,
    download: linux,
  });
  const stopChecks = scheduleUpdateChecks(
    linux ? notice : { check: actions.checkQuietly, more: () => updater.actions().check },
  );

  lifecycle.onUpdateAllowed(updater.installAfterGuardAck);
  protection.onChange(reminder.refresh);
  locale.onChange(actions.refresh);
  channels.handle(CALLS.readUpdateReminder, reminder.read);
  channels.handle(CALLS.answerUpdateReminder, (action) => {
    reminder.act(action);
    return null;
  });
  // Who quits by himself before the platform does may not be started again with the new version.
  const install = async (): Promise<void> => {
    const ended = once(app, "before-quit");
    if (await updater.installAfterWindowClose()) await ended;
  };
  app.on("window-all-closed", () => keepAliveFor(install()));

  return {
    /** After the lifecycle's, which knows whether the window was closed for an update. */
    dispose(): void {
      reminder.dispose();
      stopChecks();
      actions.dispose();
      updater.dispose();
    },
  };
};
