import { join } from "node:path";
import type * as Electron from "electron";
import { App } from "./app/app";
import { IpcMain } from "./ipc/ipc-main";
import { cannotStart } from "./launch/cannot-start";
import { rememberLanguage } from "./launch/language";
import {
  appendSwitch,
  browserProcess,
  gate,
  headless,
  instance,
  manifest,
  switches,
  userData,
} from "./launch/start";
import { lastingPath } from "./launch/user-data";
import { connectPlatform, endBrowser, type Platform } from "./platform";
import { protocol } from "./schemes/streaming-schemes";
import { createSessions } from "./session/sessions";
import { createApplicationMenu } from "./system/application-menu";
import { autoUpdater } from "./system/auto-updater";
import { dialog } from "./system/dialog";
import { createPowerMonitor } from "./system/power-monitor";
import { createPowerSaveBlocker } from "./system/power-save-blocker";
import { shell } from "./system/shell";
import { whole } from "./whole";
import { BrowserWindow as Window } from "./windows/browser-window";

/** The module's surface: what the application imports under the name "electron". */

let platform: Platform | null = null;

/** Parts that need the browser cannot be used before the application is ready. */
const running = (): Platform => {
  if (!platform) throw new Error("The application is not ready yet");
  return platform;
};

const connect = async () => {
  // Whoever comes second has nothing to do but to end.
  if (!browserProcess || !gate) return new Promise<void>(() => {});
  platform = await connectPlatform(await browserProcess, {
    application: manifest.name,
    gate,
    speaks: (language) => rememberLanguage(userData, language),
    headless,
    downloadFolder: join(userData, "downloads"),
    displaysFile: lastingPath(userData, "displays.json"),
    sourceOf(frameId) {
      const sources = [...app.windows].map(({ contents }) => contents.downloadSource(frameId));
      return sources.find((source) => source !== null) ?? null;
    },
    keepInFront(pid, contents) {
      [...app.windows].find((window) => window.webContents === contents)?.keepInFront(pid);
    },
  });
};

let ending = false;
const ready = connect();
const started = ready.then(() => platform?.started);
started.catch((error) => {
  // An application that gives up early takes the browser with it.
  if (ending) return;
  // The next try must not wait for somebody to close the box.
  instance.release();
  cannotStart(manifest.name, error);
});

// From now on a fault of the application must not take its pages along: one of them may be recording.
ready.then(
  () => process.on("uncaughtException", (error) => console.error(error)),
  () => {},
);

export const ipcMain = new IpcMain();

const sessions = createSessions({ application: manifest.name, userData });
export const { session, net } = sessions;

export const app = new App({
  manifest,
  userData,
  instance,
  ready,
  commandLine: {
    getSwitchValue: (name) => switches.get(name) ?? "",
    appendSwitch,
  },
  async shutDown() {
    ending = true;
    const started = await browserProcess?.catch(() => null);
    if (started) await endBrowser(started, platform);
  },
});

// Whoever asks the application to end gives it the chance to object; asked again, the process just ends.
for (const signal of ["SIGHUP", "SIGINT", "SIGTERM"]) process.once(signal, () => app.quit());

const menu = createApplicationMenu(() => {
  for (const { contents } of app.windows) contents.showMenu();
});
export const { Menu } = menu;

const powerMonitor = createPowerMonitor();
const powerSaveBlocker = createPowerSaveBlocker(manifest.name, (on) => {
  for (const { contents } of app.windows) contents.keepAwake(on);
});

export { autoUpdater, dialog, powerMonitor, powerSaveBlocker, protocol, shell };

export const screen = {
  getAllDisplays: () => running().screen.getAllDisplays(),
  getPrimaryDisplay: () => running().screen.getPrimaryDisplay(),
} satisfies Partial<Electron.Screen>;

/** A capture is the computer's sound with an empty picture: without a sound server there is nothing to capture. */
export const desktopCapturer = {
  async getSources() {
    const available = await running().systemAudio.isAvailable();
    return available ? [whole<Electron.DesktopCapturerSource>({ id: "screen:0:0", name: "Screen" })] : [];
  },
} satisfies Partial<Electron.DesktopCapturer>;

/** The browser asks for the microphone in its own name. */
export const systemPreferences = {
  getMediaAccessStatus: () => "not-determined" as const,
} satisfies Partial<Electron.SystemPreferences>;

export class BrowserWindow extends Window {
  constructor(options?: Electron.BrowserWindowConstructorOptions) {
    super({ ...running(), ipcMain, sessions, menu, app }, options);
  }
}
