import { PRODUCT_SITE_ORIGIN } from "@rurove/desktop-contract/settings";
import type { App, AutoUpdater, BrowserWindow, IpcMain, MenuItemConstructorOptions } from "electron";
import { UPDATE_REMINDER_ACT_CHANNEL, UPDATE_REMINDER_READ_CHANNEL } from "../../wire/update-reminder";
import type { TrustedWindowRegistry } from "../bridge/trusted-window-registry";
import type { DesktopConfig } from "../config/desktop-config";
import type { NativeLifecycle } from "../lifecycle/native-lifecycle";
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
  readonly registry: TrustedWindowRegistry;
  readonly guard: NativeLifecycle;
  readonly ipc: Pick<IpcMain, "handle" | "removeHandler">;
  readonly openUrl: (url: string) => Promise<unknown>;
  readonly renderMenu: (items: readonly MenuItemConstructorOptions[]) => void;
}

/** Keeps the application current: by itself where the platform can install, by a word to the user on Linux. */
export const mountUpdates = ({
  window,
  app,
  native,
  config,
  registry,
  guard,
  ipc,
  openUrl,
  renderMenu,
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
    guard,
    readFeed: readUpdateFeed,
    closeWindow: () => window.close(),
    changed() {
      actions.refresh();
      reminder.refresh();
    },
  });
  const actions = installUpdateActions({ updater, locale: config.locale, render: renderMenu });

  const linux = process.platform === "linux";
  const notice = createLinuxUpdateNotice({
    config: updateConfig,
    readFeed: readUpdateFeed,
    found: () => reminder.refresh(),
  });
  const downloadPage = `${PRODUCT_SITE_ORIGIN}/${config.locale}/download/`;
  const reminder = createUpdateReminder({
    contents: window.webContents,
    registry,
    protection: guard.currentProtection,
    ready: linux ? notice.available : () => updater.actions().install,
    install: linux ? () => void openUrl(downloadPage).catch(() => {}) : actions.install,
    download: linux,
  });
  const stopChecks = scheduleUpdateChecks(
    linux ? notice : { check: actions.checkQuietly, more: () => updater.actions().check },
  );

  ipc.handle(UPDATE_REMINDER_READ_CHANNEL, (event) => reminder.read(event));
  ipc.handle(UPDATE_REMINDER_ACT_CHANNEL, (event, action) => reminder.act(event, action));
  app.on("window-all-closed", updater.installAfterWindowClose);

  return {
    /** The page has agreed to restart for an update. */
    install: updater.installAfterGuardAck,
    protectionChanged: reminder.refresh,
    /** After the lifecycle's, which knows whether the window was closed for an update. */
    dispose(): void {
      reminder.dispose();
      ipc.removeHandler(UPDATE_REMINDER_READ_CHANNEL);
      ipc.removeHandler(UPDATE_REMINDER_ACT_CHANNEL);
      stopChecks();
      actions.dispose();
      updater.dispose();
    },
  };
};
