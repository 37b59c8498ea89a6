import type { BrowserWindow } from "electron";
import { readState, type StateFile, writeState } from "./state-file";

const FACTORS = [0.75, 0.8, 0.9, 1, 1.1, 1.25, 1.5, 1.75, 2, 2.5, 3, 4];

type Zoom = "in" | "out" | "reset";
const KEYS = new Map<string, Zoom>([
  ["+", "in"],
  ["=", "in"],
  ["-", "out"],
  ["0", "reset"],
]);

export const zoomFile: StateFile<{ factor: number }, "zoom.json"> = {
  name: "zoom.json",
  read: ({ factor }) => ({ factor: FACTORS.find((known) => known === factor) ?? 1 }),
};

/** Ctrl makes the main window larger and smaller, with "+" and "-" or the wheel, and with "0" as it was. */
export const installZoom = (window: BrowserWindow, folder: string): void => {
  const contents = window.webContents;
  let { factor } = readState(folder, zoomFile);
  /** The platform zooms all windows alike, and the small one, which shows instead, keeps its size. */
  let isAway = false;
  const apply = (): void => contents.setZoomFactor(isAway ? 1 : factor);
  const zoom = (how: Zoom): void => {
    const next = FACTORS.indexOf(factor) + (how === "in" ? 1 : -1);
    if (!isAway) factor = how === "reset" ? 1 : (FACTORS[next] ?? factor);
    writeState(folder, zoomFile, { factor });
    apply();
  };

  contents.on("zoom-changed", (_event, direction) => zoom(direction));
  contents.on("before-input-event", (event, { type, key, control, meta, alt }) => {
    const how = KEYS.get(key);
    if (type !== "keyDown" || !(control || meta) || alt || !how) return;
    event.preventDefault();
    zoom(how);
  });
  contents.once("did-navigate", apply);
  const stepAside = (away: boolean) => (): void => {
    isAway = away;
    apply();
  };
  window.on("hide", stepAside(true));
  window.on("show", stepAside(false));
};
