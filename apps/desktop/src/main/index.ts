import { CANNOT_START } from "@rurove/web/messages/shell-texts.ts";
import { app, type BrowserWindow, dialog, protocol, session } from "electron";
import { LAYOUT } from "./layout";
import { createMainWindow } from "./main-window";
import { registerLocalScheme } from "./pages/local-protocol";
import type { DesktopConfig } from "./startup/desktop-config";
import { handleSquirrelStartup, runShortcutCommand } from "./startup/installer-events";
import { launchConfig, withSystemLocale } from "./startup/launch-locale";
import { offerApplicationsFolder } from "./startup/offer-applications-folder";
import { settleDesktopRuntime } from "./startup/pending-disposals";
import { readConfig } from "./startup/read-config";
import { relaunchOnX11 } from "./startup/relaunch-on-x11";
import { isReturnLink } from "./startup/return-link";
import { registerWithSystem, unregisterFromSystem } from "./startup/system-registration";
import { bringForward, DESKTOP_PARTITION } from "./windows/open-window";

const EXIT_SETTLE_MS = 5000;

const handledByInstaller = (): boolean =>
  handleSquirrelStartup({
    platform: process.platform,
    packaged: app.isPackaged,
    argv: process.argv,
    executable: app.getPath("exe"),
    quit: () => app.quit(),
    unregister: unregisterFromSystem,
    runShortcutCommand,
  });

/** A process without a window must not keep the next start from opening one. */
const giveUp = (error: unknown): void => {
  const reason = error instanceof Error ? error.message : String(error);
  console.error(`${CANNOT_START}: ${reason}`);
  app.releaseSingleInstanceLock();
  if (app.isPackaged) dialog.showErrorBox(CANNOT_START, reason);
  app.exit(1);
};

const openDebuggingPort = (config: DesktopConfig, port = process.env.RUROVE_DEBUG_PORT): void => {
  if (port && config.releaseChannel === "development") {
    app.commandLine.appendSwitch("remote-debugging-port", port);
  }
};

const start = (): void => {
  let window: BrowserWindow | null = null;

  if (!app.requestSingleInstanceLock()) {
    app.quit();
    return;
  }
  app.on("second-instance", () => bringForward(window));
  app.on("open-url", (event, url) => {
    event.preventDefault();
    if (isReturnLink(url)) bringForward(window);
  });
  let settled = false;
  const quitWhenSettled = async (): Promise<void> => {
    await settleDesktopRuntime(EXIT_SETTLE_MS);
    settled = true;
    app.quit();
  };
  app.on("window-all-closed", quitWhenSettled);
  // The platform leaves the event above out when it was the application that closed the windows.
  app.on("will-quit", (event) => {
    if (settled) return;
    event.preventDefault();
    void quitWhenSettled();
  });

  const open = async (config: DesktopConfig): Promise<void> => {
    await app.whenReady();
    const { cookies } = session.fromPartition(DESKTOP_PARTITION);
    const preferred = withSystemLocale(config, app.getPreferredSystemLanguages());
    const launched = await launchConfig(preferred, cookies);
    if (await offerApplicationsFolder({ app, dialog, platform: process.platform, locale: launched.locale }))
      return;
    window = await createMainWindow(launched);
  };

  try {
    registerWithSystem();
    registerLocalScheme(protocol);
    const config = readConfig(LAYOUT.embeddedConfig, process.env);
    openDebuggingPort(config);
    open(config).catch(giveUp);
  } catch (error) {
    giveUp(error);
  }
};

if (!handledByInstaller() && !relaunchOnX11(app, process.argv, process.platform, process.env)) start();
