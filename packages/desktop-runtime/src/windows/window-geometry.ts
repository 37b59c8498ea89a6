import type { Protocol } from "devtools-protocol";
import type { Rectangle } from "electron";
import type { DevtoolsSession } from "../browser/devtools";

export type WindowState = Protocol.Browser.WindowState;

/** The browser itself hears of a change no earlier than we do, and needs this long to take it in. */
const SETTLE_MS = 50;

export interface WindowGeometry {
  /** Where the window is, or will be once it shows. */
  readonly bounds: Rectangle;
  /** Where it goes back to when it is neither maximised nor minimised. */
  readonly normalBounds: Rectangle;
  readonly state: WindowState;
  place(bounds: Rectangle): void;
  /** Gives a window that does not show yet the size that it will have when it is maximised. */
  maximizeUnseen(area: Rectangle): void;
  setState(state: WindowState): void;
  /** Settles when the browser has done all that it was told. */
  settled(): Promise<unknown>;
  /** The user or the window manager may have changed something. */
  changed(): void;
  dispose(): void;
}

/** Keeps in step with the browser's window, whose bounds and state have to be read at once. */
export const createWindowGeometry = (
  browser: DevtoolsSession,
  opened: Promise<number>,
  initial: Rectangle,
  emit: (event: "move" | "resize") => void,
): WindowGeometry => {
  let bounds = initial;
  let normalBounds = initial;
  let state: WindowState = "normal";
  /** The window manager never saw the normal size of a window that opened maximised; we keep it in its place. */
  let keepsNormalBounds = false;
  let told: Promise<unknown> = Promise.resolve();
  let timer: NodeJS.Timeout | undefined;

  const tell = (change: Protocol.Browser.Bounds) => {
    told = opened
      .then((windowId) => browser.send("Browser.setWindowBounds", { windowId, bounds: change }))
      .catch(() => {});
  };

  /** Whoever moved it: the user, the window manager or the application. */
  const become = (to: Rectangle) => {
    const { x, y, width, height } = bounds;
    bounds = to;
    if (to.x !== x || to.y !== y) emit("move");
    if (to.width !== width || to.height !== height) emit("resize");
  };

  const resize = (to: Rectangle) => {
    become(to);
    tell({ left: to.x, top: to.y, width: to.width, height: to.height });
  };

  const place = (to: Rectangle) => {
    normalBounds = to;
    resize(to);
  };

  const take = ({
    left = 0,
    top = 0,
    width = 0,
    height = 0,
    windowState = "normal",
  }: Protocol.Browser.Bounds) => {
    const before = state;
    state = windowState;
    if (state === "minimized") return;
    if (keepsNormalBounds && before === "maximized" && state === "normal") {
      keepsNormalBounds = false;
      place(normalBounds);
      return;
    }
    const now = { x: left, y: top, width, height };
    if (state === "normal" && !keepsNormalBounds) normalBounds = now;
    become(now);
  };

  const read = async () => {
    const answer = await browser
      .send("Browser.getWindowBounds", { windowId: await opened })
      .catch(() => null);
    if (answer) take(answer.bounds);
  };

  return {
    get bounds() {
      return { ...bounds };
    },
    get normalBounds() {
      return { ...normalBounds };
    },
    get state() {
      return state;
    },
    place,
    maximizeUnseen(area) {
      // Told by the window manager once it has taken the window over.
      state = "normal";
      keepsNormalBounds = true;
      resize(area);
    },
    setState: (windowState) => tell({ windowState }),
    settled: () => told,
    changed() {
      clearTimeout(timer);
      timer = setTimeout(() => void read(), SETTLE_MS);
    },
    dispose: () => clearTimeout(timer),
  };
};
