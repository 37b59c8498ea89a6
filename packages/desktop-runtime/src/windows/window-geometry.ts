import { setTimeout as sleep } from "node:timers/promises";
import type { Protocol } from "devtools-protocol";
import type { Rectangle } from "electron";
import type { DevtoolsSession } from "../browser/devtools";
import type { WindowSight, WindowState } from "../desk/desk";

/** A browser that sees its window otherwise for so long means to. */
const AGREE_MS = 5000;
const LOOK_MS = 20;
/** Where pixels make no whole units, the browser rounds both edges outwards. */
const ROUNDED_UNITS = 2;

const isClose = (one: Rectangle, other: Rectangle, distance: number): boolean =>
  (["x", "y", "width", "height"] as const).every((side) => Math.abs(one[side] - other[side]) < distance);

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
  /** The user or the window manager has changed something. Pages count in units, of so many pixels. */
  changed(now: WindowSight, pixelsPerUnit: number): void;
  /** The window goes out of sight: whatever becomes of it there is no change. */
  rest(): void;
}

/** Keeps in step with the browser's window, whose bounds and state have to be read at once. */
export const createWindowGeometry = (
  browser: DevtoolsSession,
  opened: Promise<number>,
  initial: Rectangle,
  emit: (event: "move" | "resize" | "leave-full-screen") => void,
): WindowGeometry => {
  let bounds = initial;
  let normalBounds = initial;
  let state: WindowState = "normal";
  /** The window manager never saw the normal size of a window that opened maximised; we keep it in its place. */
  let keepsNormalBounds = false;
  let told: Promise<unknown> = Promise.resolve();
  let changes = 0;
  let places = 0;

  const tell = (change: Protocol.Browser.Bounds, counts = () => true) => {
    told = opened
      .then((windowId) =>
        counts() ? browser.send("Browser.setWindowBounds", { windowId, bounds: change }) : undefined,
      )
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
    places += 1;
    const place = places;
    // Until the window is there, it may be given several; each would lay out the page anew.
    tell({ left: to.x, top: to.y, width: to.width, height: to.height }, () => place === places);
  };

  const place = (to: Rectangle) => {
    normalBounds = to;
    resize(to);
  };

  const take = (
    { left = 0, top = 0, width = 0, height = 0, windowState = "normal" }: Protocol.Browser.Bounds,
    hasWholeUnits: boolean,
  ) => {
    const before = state;
    state = windowState;
    if (before === "fullscreen" && state !== "fullscreen") emit("leave-full-screen");
    if (state === "minimized") return;
    if (keepsNormalBounds && before === "maximized" && state === "normal") {
      keepsNormalBounds = false;
      place(normalBounds);
      return;
    }
    const seen = { x: left, y: top, width, height };
    // Taken for a change, the rounding would let the window grow each time it opens.
    const now = !hasWholeUnits && isClose(seen, bounds, ROUNDED_UNITS) ? bounds : seen;
    if (state === "normal" && !keepsNormalBounds) normalBounds = now;
    become(now);
  };

  /**
   * The browser learns of a change later than the desk does, and whatever it is asked for until then it may forget. So a
   * change counts once both see the same.
   */
  const follow = async ({ area, state }: WindowSight, pixelsPerUnit: number) => {
    changes += 1;
    const change = changes;
    const deadline = performance.now() + AGREE_MS;
    const hasWholeUnits = Number.isInteger(pixelsPerUnit);
    const isSame = ({ left = 0, top = 0, width = 0, height = 0, windowState }: Protocol.Browser.Bounds) => {
      const isThere = isClose(
        { x: left, y: top, width, height },
        {
          x: area.x / pixelsPerUnit,
          y: area.y / pixelsPerUnit,
          width: area.width / pixelsPerUnit,
          height: area.height / pixelsPerUnit,
        },
        hasWholeUnits ? 1 : ROUNDED_UNITS,
      );
      return windowState === state && (isThere || state === "minimized");
    };
    for (;;) {
      const answer = await browser
        .send("Browser.getWindowBounds", { windowId: await opened })
        .catch(() => null);
      if (!answer || change !== changes) return;
      if (isSame(answer.bounds) || performance.now() > deadline) {
        take(answer.bounds, hasWholeUnits);
        return;
      }
      await sleep(LOOK_MS);
    }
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
    changed: (now, pixelsPerUnit) => void follow(now, pixelsPerUnit),
    rest() {
      changes += 1;
    },
  };
};
