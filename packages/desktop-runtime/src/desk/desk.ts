import type { Rectangle } from "electron";
import type { ZoomKey } from "../contents/zoom";

/** Where a window shall be, in the display's own pixels. */
export interface Placement {
  readonly x: number;
  readonly y: number;
  readonly maximized: boolean;
  /** Whether it gets the keyboard. */
  readonly focused: boolean;
}

export type WindowState = "normal" | "minimized" | "maximized" | "fullscreen";

/** How a window stands before the user, in the display's own pixels. */
export interface WindowSight {
  readonly area: Rectangle;
  readonly state: WindowState;
}

/** What only the window manager can do for a window of the browser. */
export interface DeskWindow {
  /** Puts it among the other windows, where the user sees it. Settles when it is there. */
  show(placement: Placement): Promise<void>;
  /** The page behind it goes on at full speed and believes itself visible. */
  hide(): void;
  setAlwaysOnTop(on: boolean): void;
  setTitle(title: string): void;
  /** Presses the browser's own key for it. */
  zoom(key: ZoomKey): void;
  removeFrame(): void;
  /** In the display's own pixels. */
  setMinimumSize(size: { width: number; height: number }): void;
  /** The windows of another process are dialogs of this one, and cannot get lost behind it. */
  keepInFront(pid: number): void;
  /** After every move, resize and change of state that may have happened. */
  onChange(listener: (now: WindowSight) => void): void;
}

export interface Desk {
  /** Every window of the browser is created out of sight; this one's first title contained the text. */
  windowTitled(text: string): Promise<DeskWindow>;
  /** Changes with the displays and panels; null where nobody can tell. */
  arrangement(): Promise<string | null>;
  /** A display or a panel has come, gone or changed. */
  onScreensChange(listener: () => void): void;
  dispose(): void;
}

const nothing = () => {};

/** Without a window manager to speak to, the browser's own means have to do. */
export const plainDesk: Desk = {
  windowTitled: async () => ({
    show: async () => {},
    hide: nothing,
    setAlwaysOnTop: nothing,
    setTitle: nothing,
    zoom: nothing,
    removeFrame: nothing,
    setMinimumSize: nothing,
    keepInFront: nothing,
    onChange: nothing,
  }),
  arrangement: async () => null,
  onScreensChange: nothing,
  dispose: nothing,
};
