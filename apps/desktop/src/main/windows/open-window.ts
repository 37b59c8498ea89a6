import { join } from "node:path";
import { app, BrowserWindow, screen } from "electron";
import {
  APP_ORIGIN_ARGUMENT,
  LOCAL_LOCALE_ARGUMENT,
  LOCAL_MAIN_DOCUMENT,
  LOCAL_RENDERER_ARGUMENT,
  LOCAL_STATUS_ARGUMENT,
} from "../../wire/local-documents";
import { LAYOUT } from "../layout";
import type { DesktopConfig } from "../startup/desktop-config";
import {
  createWindowStateStore,
  mainWindowFile,
  placeWindow,
  rememberWindowPlacement,
} from "./window-placement";

/** Keeps members signed in over every update, so it must not change. */
export const DESKTOP_PARTITION = "persist:rurove-desktop";
const MAIN_WINDOW_SIZE = { width: 1366, height: 768 };

/** Pages reach the platform by their bridge layer alone; all windows share cookies, storage and schemes. */
export const PAGE_PREFERENCES = {
  partition: DESKTOP_PARTITION,
  nodeIntegration: false,
  contextIsolation: true,
  sandbox: true,
  webSecurity: true,
} as const;

/** On macOS the application bundle brings the icon. */
export const desktopWindowIcon = (platform: NodeJS.Platform): string | undefined =>
  platform === "darwin" ? undefined : join(LAYOUT.assets, platform === "win32" ? "icon.ico" : "icon.png");

/** Creates the main window where it was left, and shows it as soon as there is something to see. */
export const openWindow = (config: DesktopConfig, statusUrl: string): BrowserWindow => {
  const store = createWindowStateStore(app.getPath("userData"), mainWindowFile);
  const saved = store.read();
  const workAreas = screen.getAllDisplays().map((display) => display.workArea);
  const { bounds, maximize } = placeWindow(saved, workAreas, MAIN_WINDOW_SIZE);

  const window = new BrowserWindow({
    ...bounds,
    title: "RUROVE",
    icon: desktopWindowIcon(process.platform),
    show: false,
    autoHideMenuBar: true,
    webPreferences: {
      ...PAGE_PREFERENCES,
      preload: join(LAYOUT.preload, "main.js"),
      additionalArguments: [
        APP_ORIGIN_ARGUMENT + config.appOrigin,
        LOCAL_STATUS_ARGUMENT + statusUrl,
        LOCAL_RENDERER_ARGUMENT + LOCAL_MAIN_DOCUMENT,
        LOCAL_LOCALE_ARGUMENT + config.locale,
      ],
    },
  });
  // On a display with another scale the first bounds may have been rounded for the wrong one.
  if ("x" in bounds) window.setBounds(bounds);
  rememberWindowPlacement(window, saved, maximize, store);
  window.once("ready-to-show", () => {
    // Not earlier: this shows a hidden window, and gives it no keyboard.
    if (maximize) window.maximize();
    window.show();
  });
  return window;
};

export const bringForward = (window: BrowserWindow | null): void => {
  if (!window || window.isDestroyed()) return;
  if (window.isMinimized()) window.restore();
  window.show();
  window.focus();
  // The small window takes a press without making the application the one in front.
  if (process.platform === "darwin") app.focus({ steal: true });
};
