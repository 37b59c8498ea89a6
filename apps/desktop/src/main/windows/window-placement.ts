import type { BrowserWindow, Rectangle } from "electron";
import { readState, type StateFile, type StateFileName, writeState } from "./state-file";

/** Windows reopen where they were left, if that place can still be seen. */

/** How much of a window has to lie inside a work area. */
const MIN_VISIBLE = 100;
/** How far its top may lie above one. */
const TOP_SLACK = 8;

export interface WindowState extends Rectangle {
  readonly maximized: boolean;
}

export interface WindowStateStore {
  read(): WindowState | null;
  write(state: WindowState): void;
}

export interface Placement {
  /** Without a position the system places the window. */
  readonly bounds: { readonly width: number; readonly height: number } | Rectangle;
  readonly maximize: boolean;
}

const windowFile = <Name extends StateFileName>(name: Name): StateFile<WindowState | null, Name> => ({
  name,
  read(kept) {
    const { x, y, width, height } = kept as unknown as Rectangle;
    const isSound = [x, y, width, height].every(Number.isInteger) && width > 0 && height > 0;
    return isSound ? { x, y, width, height, maximized: kept.maximized === true } : null;
  },
});
export const mainWindowFile = windowFile("window-state.json");
export const miniWindowFile = windowFile("mini-window-state.json");

export const createWindowStateStore = (
  folder: string,
  file: StateFile<WindowState | null>,
): WindowStateStore => ({
  read: () => readState(folder, file),
  write: ({ x, y, width, height, maximized }) => writeState(folder, file, { x, y, width, height, maximized }),
});

const canBeSeen = (saved: Rectangle, area: Rectangle): boolean => {
  const overlap = Math.min(saved.x + saved.width, area.x + area.width) - Math.max(saved.x, area.x);
  const bottom = area.y + area.height;
  return overlap >= MIN_VISIBLE && saved.y >= area.y - TOP_SLACK && saved.y <= bottom - MIN_VISIBLE;
};

export const placeWindow = (
  saved: WindowState | null,
  workAreas: readonly Rectangle[],
  fallback: { readonly width: number; readonly height: number },
): Placement => {
  if (!saved) return { bounds: fallback, maximize: true };
  const area = workAreas.find((candidate) => canBeSeen(saved, candidate));
  if (!area) return { bounds: fallback, maximize: saved.maximized };
  return {
    bounds: {
      x: saved.x,
      y: saved.y,
      width: Math.min(saved.width, area.width),
      height: Math.min(saved.height, area.height),
    },
    maximize: saved.maximized,
  };
};

const sameBounds = (one: Rectangle, other: Rectangle): boolean =>
  one.x === other.x && one.y === other.y && one.width === other.width && one.height === other.height;

/**
 * Writes the place on every attempt to close. A window that nobody moved keeps its record: it may have been cut
 * to a smaller display, or moved off one that will be back tomorrow.
 */
export const rememberWindowPlacement = (
  window: BrowserWindow,
  saved: WindowState | null,
  maximized: boolean,
  store: WindowStateStore,
): void => {
  const opened = window.getNormalBounds();
  const given: Rectangle = saved ?? opened;
  let written = { x: given.x, y: given.y, width: given.width, height: given.height, maximized };
  /** The system maximises a window in its own time; closed before that, it was not the user who made it small. */
  let isOpening = maximized;
  window.on("resize", () => {
    isOpening &&= !window.isMaximized();
  });
  window.on("close", () => {
    if (window.isMinimized() || window.isFullScreen()) return;
    const normal = window.getNormalBounds();
    const { x, y, width, height } = sameBounds(normal, opened) ? given : normal;
    const isGrowing = isOpening && !(window.isVisible() && sameBounds(window.getBounds(), normal));
    const state = { x, y, width, height, maximized: window.isMaximized() || isGrowing };
    if (sameBounds(state, written) && state.maximized === written.maximized) return;
    store.write(state);
    written = state;
  });
};

/**
 * The same for a window that is closed without being asked. What the user changed is kept side by side, so that
 * moving a window that was cut to a smaller display does not shrink it for good.
 */
export const rememberPlacementUntilClosed = (
  window: BrowserWindow,
  saved: WindowState | null,
  store: WindowStateStore,
): void => {
  const opened = window.getBounds();
  const given: Rectangle = saved ?? opened;
  let current = opened;
  const follow = (): void => {
    current = window.getBounds();
  };
  window.on("move", follow);
  window.on("resize", follow);
  window.once("closed", () => {
    const settled = (side: keyof Rectangle): number =>
      current[side] === opened[side] ? given[side] : current[side];
    const state = { x: settled("x"), y: settled("y"), width: settled("width"), height: settled("height") };
    if (!sameBounds(state, given)) store.write({ ...state, maximized: false });
  });
};
