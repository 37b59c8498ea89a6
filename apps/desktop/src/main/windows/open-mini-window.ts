import { join } from "node:path";
import { app, BrowserWindow, type Rectangle, screen } from "electron";
import { LOCAL_MINI_DOCUMENT, LOCAL_RENDERER_ARGUMENT } from "../../wire/local-documents";
import { LAYOUT } from "../layout";
import { desktopWindowIcon, PAGE_PREFERENCES } from "./open-window";
import {
  createWindowStateStore,
  miniWindowFile,
  placeWindow,
  rememberPlacementUntilClosed,
} from "./window-placement";

const SIZE = { width: 480, height: 320 };
const MIN_SIZE = { minWidth: 400, minHeight: 240 };
const MARGIN = 24;

/** What people look at during a meeting is in the middle of their screen. */
const cornerOf = ({ x, y, width, height }: Rectangle): Rectangle => ({
  x: x + Math.max(0, width - SIZE.width - MARGIN),
  y: y + Math.max(0, height - SIZE.height - MARGIN),
  ...SIZE,
});

/** Creates the small window where it was left, else in a corner, above all others and not yet visible. */
export const openMiniWindow = (): BrowserWindow => {
  const store = createWindowStateStore(app.getPath("userData"), miniWindowFile);
  const saved = store.read();
  const workAreas = screen.getAllDisplays().map((display) => display.workArea);
  const placed = placeWindow(saved, workAreas, SIZE).bounds;
  const bounds = "x" in placed ? placed : cornerOf(screen.getPrimaryDisplay().workArea);

  const window = new BrowserWindow({
    ...bounds,
    ...MIN_SIZE,
    title: "RUROVE",
    icon: desktopWindowIcon(process.platform),
    show: false,
    frame: false,
    transparent: true,
    backgroundColor: "#00000000",
    hasShadow: false,
    alwaysOnTop: true,
    // On macOS no other window lies over a call in full screen.
    ...(process.platform === "darwin" && { type: "panel" }),
    fullscreenable: false,
    maximizable: false,
    minimizable: false,
    autoHideMenuBar: true,
    webPreferences: {
      ...PAGE_PREFERENCES,
      preload: join(LAYOUT.preload, "mini.js"),
      additionalArguments: [LOCAL_RENDERER_ARGUMENT + LOCAL_MINI_DOCUMENT],
    },
  });
  window.removeMenu();
  window.setBounds(bounds);
  rememberPlacementUntilClosed(window, saved, store);
  window.setAlwaysOnTop(true, "floating");
  return window;
};
