import { EventEmitter } from "node:events";
import type { BrowserWindow, Rectangle } from "electron";
import { expect, test, vi } from "vitest";
import {
  mainWindowFile,
  placeWindow,
  rememberPlacementUntilClosed,
  rememberWindowPlacement,
  type WindowState,
} from "./window-placement";

const area = { x: 0, y: 0, width: 1920, height: 1040 };
const standard = { width: 1366, height: 768 };
const saved: WindowState = { x: 100, y: 50, width: 1200, height: 800, maximized: false };

test.each([
  ["a place that is there", {}, { x: 100, y: 50, width: 1200, height: 800 }],
  ["a window larger than the display", { width: 2000 }, { x: 100, y: 50, width: 1920, height: 800 }],
  ["a display that has gone", { x: 1920 }, standard],
  ["99 pixels still in sight", { x: 1821 }, standard],
  ["100 pixels still in sight", { x: 1820 }, { x: 1820, y: 50, width: 1200, height: 800 }],
  ["a top a little too high", { y: -8 }, { x: 100, y: -8, width: 1200, height: 800 }],
  ["a top out of reach", { y: -9 }, standard],
  ["a top below the screen", { y: 941 }, standard],
])("reopens with %s", (_, change, bounds) => {
  expect(placeWindow({ ...saved, ...change }, [area], standard)).toEqual({ bounds, maximize: false });
});

test("the first start is maximised", () => {
  expect(placeWindow(null, [area], standard)).toEqual({ bounds: standard, maximize: true });
});

test.each([
  ["no place", { width: 0 }, null],
  ["half a pixel", { x: 0.5 }, null],
  ["no height", { height: undefined }, null],
  ["a place and nothing else", { maximized: undefined }, saved],
  ["more than is known today", { display: "left" }, saved],
])("a record with %s is completed, or is none", (_, change, state) => {
  expect(mainWindowFile.read({ ...saved, ...change })).toEqual(state);
});

test("writes only what the user changed", () => {
  const state = { bounds: { ...saved, width: 1000 } as Rectangle, maximized: false, minimized: false };
  const window = Object.assign(new EventEmitter(), {
    getNormalBounds: () => state.bounds,
    isMaximized: () => state.maximized,
    isMinimized: () => state.minimized,
    isFullScreen: () => false,
  }) as unknown as BrowserWindow;
  const write = vi.fn();
  rememberWindowPlacement(window, saved, false, { read: () => saved, write });
  window.emit("close");
  expect(write).not.toHaveBeenCalled();

  state.maximized = true;
  window.emit("close");
  window.emit("close");
  expect(write).toHaveBeenCalledExactlyOnceWith({ ...saved, maximized: true });

  state.bounds = { x: 5, y: 6, width: 700, height: 500 };
  state.minimized = true;
  window.emit("close");
  expect(write).toHaveBeenCalledOnce();
  state.minimized = false;
  window.emit("close");
  expect(write).toHaveBeenLastCalledWith({ x: 5, y: 6, width: 700, height: 500, maximized: true });
});

test("a window that is closed before or while it opens stays maximised, one that was made small doesn't", () => {
  const state = { bounds: saved as Rectangle, maximized: false, visible: false };
  const window = Object.assign(new EventEmitter(), {
    getBounds: () => state.bounds,
    getNormalBounds: () => saved,
    isMaximized: () => state.maximized,
    isVisible: () => state.visible,
    isMinimized: () => false,
    isFullScreen: () => false,
  }) as unknown as BrowserWindow;
  const write = vi.fn();
  rememberWindowPlacement(window, null, true, { read: () => null, write });
  window.emit("close");
  Object.assign(state, { bounds: area, visible: true });
  window.emit("close");
  expect(write).not.toHaveBeenCalled();

  state.maximized = true;
  window.emit("resize");
  Object.assign(state, { maximized: false, bounds: saved });
  window.emit("close");
  expect(write).toHaveBeenCalledExactlyOnceWith(saved);
});

test.each([
  ["leaves the record alone when nobody touched it", {}, undefined],
  ["keeps the saved size of a window that was only moved", { x: 300 }, { ...saved, x: 300 }],
  ["takes a new size", { width: 900 }, { ...saved, width: 900 }],
])("a window that is not asked before it closes %s", (_, change, written) => {
  // Cut to a display that is smaller than the one it was saved on.
  let bounds: Rectangle = { x: 100, y: 50, width: 1000, height: 800 };
  const window = Object.assign(new EventEmitter(), { getBounds: () => bounds });
  const write = vi.fn();
  rememberPlacementUntilClosed(window as unknown as BrowserWindow, saved, { read: () => saved, write });
  bounds = { ...bounds, ...change };
  window.emit("move");
  window.emit("closed");
  expect(write.mock.lastCall?.[0]).toEqual(written);
});
