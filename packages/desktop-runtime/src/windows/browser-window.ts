import { EventEmitter } from "node:events";
import { readFileSync } from "node:fs";
import type * as Electron from "electron";
import { WebContents } from "../contents/web-contents";
import type { DeskWindow, WindowState } from "../desk/desk";
import type { IpcMain } from "../ipc/ipc-main";
import type { WindowDrag } from "../page/window-drag";
import type { Platform } from "../platform";
import { createEvent } from "../platform-event";
import type { Sessions } from "../session/sessions";
import type { ApplicationMenu } from "../system/application-menu";
import { whole } from "../whole";
import { draggedBounds } from "./dragged-bounds";
import { createWindowGeometry, type WindowGeometry } from "./window-geometry";

type Surface =
  | "id"
  | "webContents"
  | "loadURL"
  | "show"
  | "hide"
  | "focus"
  | "close"
  | "restore"
  | "minimize"
  | "maximize"
  | "isDestroyed"
  | "isVisible"
  | "isMinimized"
  | "isMaximized"
  | "isFullScreen"
  | "setFullScreen"
  | "getBounds"
  | "getNormalBounds"
  | "setBounds"
  | "setTitle"
  | "setAlwaysOnTop"
  | "removeMenu";

/** What windows share with the rest of the application. */
export interface WindowHost extends Platform {
  readonly ipcMain: IpcMain;
  readonly sessions: Sessions;
  readonly menu: ApplicationMenu;
  readonly app: {
    opened(window: BrowserWindow): void;
    closed(window: BrowserWindow): void;
    /** A window stays, although it was asked to close. */
    kept(): void;
  };
}

const DEFAULT_SIZE = { width: 800, height: 600 };

/** A window without a place of its own opens in the middle. */
const placeOf = (
  {
    x,
    y,
    width = DEFAULT_SIZE.width,
    height = DEFAULT_SIZE.height,
  }: Electron.BrowserWindowConstructorOptions,
  area: Electron.Rectangle,
): Electron.Rectangle => ({
  x: x ?? area.x + Math.max(0, Math.round((area.width - width) / 2)),
  y: y ?? area.y + Math.max(0, Math.round((area.height - height) / 2)),
  width,
  height,
});

let lastId = 0;

export class BrowserWindow extends EventEmitter implements Pick<Electron.BrowserWindow, Surface> {
  readonly id = ++lastId;
  readonly contents: WebContents;
  readonly #host: WindowHost;
  readonly #desk: Promise<DeskWindow>;
  readonly #geometry: WindowGeometry;
  readonly #smallest: Pick<Electron.Rectangle, "width" | "height">;
  /** Where the window stood when the pointer took hold of it. */
  #dragStart: Electron.Rectangle | null = null;
  #visible = false;
  #shown: Promise<void> = Promise.resolve();
  #opensMaximized = false;
  #hasPainted = false;
  #destroyed = false;
  #hasMenu = true;

  constructor(host: WindowHost, options: Electron.BrowserWindowConstructorOptions = {}) {
    super();
    this.#host = host;
    const {
      webPreferences = {},
      frame = true,
      resizable = true,
      icon,
      minWidth = 0,
      minHeight = 0,
    } = options;
    this.#smallest = { width: minWidth, height: minHeight };

    const page = host.pages.open();
    this.#desk = page.then(({ title }) => host.desk.windowTitled(title));
    this.contents = new WebContents({
      page,
      found: this.#desk,
      session: host.sessions.named(webPreferences.partition),
      ipcMain: host.ipcMain,
      platform: host,
      icon: typeof icon === "string" ? readFileSync(icon) : null,
      scripts: {
        preload: webPreferences.preload,
        argv: webPreferences.additionalArguments ?? [],
        frame,
        resizable,
      },
      menu: () => (this.#hasMenu ? host.menu : null),
      window: {
        mayClose: () => this.#mayClose(),
        kept: () => host.app.kept(),
        painted: () => this.#ready(),
        dragged: (drag) => this.#drag(drag),
        zoom: (key) => this.#onDesk((desk) => desk.zoom(key)),
      },
    });
    this.#geometry = createWindowGeometry(
      host.browser,
      page
        .then(({ id }) => host.browser.send("Browser.getWindowForTarget", { targetId: id }))
        .then(({ windowId }) => windowId),
      placeOf(options, host.screen.getPrimaryDisplay().workArea),
      (event) => this.emit(event),
    );
    this.#furnish(options);
    this.contents.once("destroyed", () => this.#close());
    host.app.opened(this);
  }

  /** What that process shows is this window's dialog. */
  keepInFront(pid: number): void {
    this.#onDesk((desk) => desk.keepInFront(pid));
  }

  get webContents() {
    return whole<Electron.WebContents>(this.contents);
  }

  loadURL(url: string): Promise<void> {
    return this.contents.loadURL(url);
  }

  show(): void {
    this.#appear(true);
  }

  hide(): void {
    if (!this.#visible) return;
    this.#visible = false;
    this.#opensMaximized = this.isMaximized();
    this.#geometry.rest();
    this.#onDesk((desk) => desk.hide());
    this.emit("hide");
  }

  focus(): void {
    this.#bringToFront();
  }

  close(): void {
    this.requestClose();
  }

  /** False when somebody objected. */
  requestClose(): boolean {
    if (this.#destroyed) return true;
    const allowed = this.#mayClose();
    if (allowed) this.contents.close();
    return allowed;
  }

  minimize(): void {
    this.#setState("minimized");
  }

  maximize(): void {
    if (this.#visible) {
      this.#setState("maximized");
      return;
    }
    this.#opensMaximized = true;
    this.#geometry.maximizeUnseen(this.#host.screen.getPrimaryDisplay().workArea);
    // On the platform, too, this brings a hidden window before its user, whatever is on it.
    this.#appear(false);
  }

  restore(): void {
    // The browser's own way back from the task bar keeps a maximised window maximised.
    if (this.isMinimized()) this.#bringToFront();
    else this.#setState("normal");
  }

  isDestroyed(): boolean {
    return this.#destroyed;
  }

  isVisible(): boolean {
    return this.#visible;
  }

  isMinimized(): boolean {
    return this.#geometry.state === "minimized";
  }

  isMaximized(): boolean {
    return this.#geometry.state === "maximized";
  }

  isFullScreen(): boolean {
    return this.#geometry.state === "fullscreen";
  }

  setFullScreen(on: boolean): void {
    this.#setState(on ? "fullscreen" : "normal");
  }

  getBounds(): Electron.Rectangle {
    return this.#geometry.bounds;
  }

  getNormalBounds(): Electron.Rectangle {
    return this.#geometry.normalBounds;
  }

  setBounds(bounds: Partial<Electron.Rectangle>): void {
    this.#geometry.place({ ...this.getBounds(), ...bounds });
  }

  setTitle(title: string): void {
    this.#onDesk((desk) => desk.setTitle(title));
  }

  setAlwaysOnTop(on: boolean): void {
    this.#onDesk((desk) => desk.setAlwaysOnTop(on));
  }

  removeMenu(): void {
    this.#hasMenu = false;
    this.contents.showMenu();
  }

  #appear(focused: boolean): void {
    const maximized = this.#opensMaximized;
    this.#opensMaximized = false;
    const { x, y } = this.#geometry.bounds;
    // The browser would take a size that it hears of later for the wish to be no longer maximised.
    const place = { x: this.#pixels(x), y: this.#pixels(y), maximized, focused };
    this.#shown = Promise.all([this.#desk, this.#geometry.settled()]).then(([desk]) => desk.show(place));
    if (this.#visible) return;
    this.#visible = true;
    this.emit("show");
  }

  #furnish(options: Electron.BrowserWindowConstructorOptions): void {
    const { title, frame = true, alwaysOnTop = false, show = true } = options;
    this.setBounds({});
    if (title) this.setTitle(title);
    if (alwaysOnTop) this.setAlwaysOnTop(true);
    this.#onDesk((desk) => {
      if (!frame) desk.removeFrame();
      const { width, height } = this.#smallest;
      if (width > 0) desk.setMinimumSize({ width: this.#pixels(width), height: this.#pixels(height) });
      desk.onChange((now) => {
        if (this.#visible) this.#geometry.changed(now, this.#host.screen.getPrimaryDisplay().scaleFactor);
      });
    });
    if (show) this.show();
  }

  /** Pages and the application count in units that a dense display makes larger; the desk does not know them. */
  #pixels(units: number): number {
    return Math.round(units * this.#host.screen.getPrimaryDisplay().scaleFactor);
  }

  /** Before a window is there, the window manager would take no notice. */
  #setState(state: WindowState): void {
    void this.#shown.then(() => this.#geometry.setState(state));
  }

  #bringToFront(): void {
    void this.contents.page.then(({ session }) => session.tell("Page.bringToFront"));
  }

  #onDesk(act: (desk: DeskWindow) => void): void {
    void this.#desk.then(act);
  }

  #drag(drag: WindowDrag): void {
    this.#dragStart ??= this.getBounds();
    this.setBounds(draggedBounds(this.#dragStart, drag, this.#smallest));
    if (drag.ended) this.#dragStart = null;
  }

  /** There is something to see for the first time. Who sees the window already is told nothing. */
  #ready(): void {
    if (this.#hasPainted) return;
    this.#hasPainted = true;
    if (!this.#visible) this.emit("ready-to-show");
  }

  /** Asked by `close()` and by the window's own button alike. */
  #mayClose(): boolean {
    const event = createEvent();
    this.emit("close", event);
    return !event.defaultPrevented;
  }

  #close(): void {
    this.#destroyed = true;
    this.#visible = false;
    this.#geometry.rest();
    this.emit("closed");
    this.#host.app.closed(this);
  }
}
