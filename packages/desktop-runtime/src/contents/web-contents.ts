import { EventEmitter } from "node:events";
import type * as Electron from "electron";
import { fromBrowser } from "../browser/address";
import { isBlank, type Page } from "../browser/pages";
import type { DownloadSource } from "../downloads/downloads";
import type { ByteConnection } from "../ipc/byte-server";
import type { IpcMain } from "../ipc/ipc-main";
import type { KeyPress, PointerPress } from "../page/keys";
import type { MessageBox } from "../page/message-box";
import { CAPTURE_DISPLAY, type FromPage, INPUT_LOST, REQUEST_RIGHT } from "../page/messages";
import type { DisplayRequest, RightRequest } from "../page/rights";
import type { WindowDrag } from "../page/window-drag";
import type { Requester } from "../permissions/page-rights";
import type { Platform } from "../platform";
import { createEvent } from "../platform-event";
import type { BrowsingSession } from "../session/browsing-session";
import type { ApplicationMenu, MenuTarget } from "../system/application-menu";
import { whole } from "../whole";
import { base64 } from "./base64";
import { openBridgeChannel } from "./bridge-channel";
import { type Frame, shown } from "./frame";
import { createFrameTree, type FrameTree } from "./frame-tree";
import { createNavigation, type Navigation } from "./navigation";
import { PageDebugger } from "./page-debugger";
import { answerRequests } from "./page-requests";
import { installPageScripts, type PageScripts } from "./page-scripts";
import { createZoom, type ZoomKey } from "./zoom";

type Surface =
  | "id"
  | "session"
  | "mainFrame"
  | "getURL"
  | "isDestroyed"
  | "isLoadingMainFrame"
  | "loadURL"
  | "reload"
  | "downloadURL"
  | "send"
  | "debugger"
  | "setBackgroundThrottling"
  | "setZoomFactor"
  | "setWindowOpenHandler";

type WindowOpenHandler = Parameters<Electron.WebContents["setWindowOpenHandler"]>[0];

/** The window around a page. */
export interface PageWindow {
  /** Its close button was pressed; false keeps it. */
  mayClose(): boolean;
  /** It stays, although it was asked to close. */
  kept(): void;
  painted(): void;
  dragged(drag: WindowDrag): void;
  /** Presses the browser's own key. */
  zoom(key: ZoomKey): void;
}

export interface WebContentsOptions {
  readonly page: Promise<Page>;
  /** Its window is told by its title, which changes with the first document: that one waits for this. */
  readonly found: Promise<unknown>;
  readonly session: BrowsingSession;
  readonly ipcMain: IpcMain;
  readonly platform: Pick<Platform, "rights" | "downloads" | "byteServer" | "gate" | "speaks" | "screen">;
  readonly scripts: Omit<PageScripts, "byteAddress">;
  /** Shown beside the window's title. */
  readonly icon: Buffer | null;
  /** None for a window without one. */
  readonly menu: () => ApplicationMenu | null;
  readonly window: PageWindow;
}

/** For as long after a press the user is taken to be the one who acts. */
const GESTURE_MS = 5000;

/** What a page has made lately; older files it has saved or given up. */
const BLOBS_REMEMBERED = 100;

let lastId = 0;

/**
 * The page in a window. What the platform answers at once is kept here and follows the browser's events, which are
 * handled strictly in their order and never across an `await`.
 */
export class WebContents extends EventEmitter implements Pick<Electron.WebContents, Surface>, MenuTarget {
  readonly id = ++lastId;
  readonly page: Promise<Page>;
  readonly #options: WebContentsOptions;
  readonly #connection: ByteConnection;
  readonly #frames: FrameTree;
  readonly #navigation: Navigation;
  readonly #debugger: PageDebugger;
  readonly #zoom: ReturnType<typeof createZoom>;
  /** Media types of the files that the page has made, by their addresses. */
  readonly #blobs = new Map<string, string>();
  #lastPress = Number.NEGATIVE_INFINITY;
  readonly #questions = new Map<number, (button: number) => void>();
  #openHandler: WindowOpenHandler = () => ({ action: "deny" });
  #destroyed = false;

  constructor(options: WebContentsOptions) {
    super();
    this.#options = options;
    this.#connection = options.platform.byteServer.open({
      accept: (piece) => this.#frames.main.bytes.accept(piece),
      lost: () => this.#frames.main.bytes.deliverAgain(),
    });
    this.#frames = createFrameTree(this.#connection);
    this.page = options.page.then((page) => this.#attach(page));
    const session = this.page.then((page) => page.session);
    this.#debugger = new PageDebugger(session);
    this.#zoom = createZoom(options.window.zoom, (direction) =>
      this.emit("zoom-changed", createEvent(), direction),
    );
    this.#navigation = createNavigation({
      page: session,
      frames: this.#frames,
      emit: (event, ...args) => this.emit(event, ...args),
      mayClose: options.window.mayClose,
      kept: options.window.kept,
    });
    this.on("did-navigate", () => {
      // The shell has to know the new document before it can say what that one may do.
      setImmediate(
        () => void options.platform.rights.refresh(this.#requester(this.#frames.main)).catch(() => {}),
      );
    });
  }

  get session() {
    return whole<Electron.Session>(this.#options.session);
  }

  get mainFrame() {
    return shown(this.#frames.main);
  }

  get debugger() {
    return whole<Electron.Debugger>(this.#debugger);
  }

  getURL(): string {
    return this.#frames.main.url;
  }

  isDestroyed(): boolean {
    return this.#destroyed;
  }

  isLoadingMainFrame(): boolean {
    return this.#navigation.isLoading();
  }

  loadURL(url: string): Promise<void> {
    return this.#navigation.load(url);
  }

  reload(): void {
    this.#navigation.reload();
  }

  /** Asks the page alone; the window has been asked already. */
  close(): void {
    this.#navigation.close();
  }

  send(channel: string, ...args: unknown[]): void {
    this.#frames.main.send(channel, ...args);
  }

  setWindowOpenHandler(handler: WindowOpenHandler): void {
    this.#openHandler = handler;
  }

  downloadURL(url: string): void {
    void this.#options.platform.downloads.download(url, {
      ...this.#requester(this.#frames.main),
      frame: null,
      typeOf: () => "",
    });
  }

  /** Null when the frame is not one of this page. */
  downloadSource(frameId: string): DownloadSource | null {
    const frame = this.#frames.find(frameId);
    return frame && { ...this.#requester(frame), typeOf: (url) => this.#blobs.get(url) ?? "" };
  }

  /** Unthrottled, a page goes on at full speed even when its window is minimised. */
  setBackgroundThrottling(allowed: boolean): void {
    void this.page.then(({ session }) =>
      session.tell("Emulation.setFocusEmulationEnabled", { enabled: !allowed }),
    );
  }

  /** The browser zooms all windows alike, as the platform does for those of one address. */
  setZoomFactor(factor: number): void {
    this.#zoom.set(factor);
  }

  /** Runs an editing command where the focus is. */
  edit(command: string): void {
    void this.page.then(({ session }) =>
      session.tell("Input.dispatchKeyEvent", { type: "rawKeyDown", key: "", commands: [command] }),
    );
  }

  showMenu(): void {
    this.#frames.main.post({ kind: "menu", menus: this.#options.menu()?.view() ?? [] });
  }

  keepAwake(on: boolean): void {
    this.#frames.main.post({ kind: "keep-awake", on });
  }

  /** Settles with the number of the button; never, when the document goes before. */
  ask(box: MessageBox): Promise<number> {
    return new Promise((resolve) => {
      const id = this.#questions.size;
      this.#questions.set(id, resolve);
      this.#frames.main.post({ kind: "ask", id, box });
    });
  }

  #attach(target: Page): Page {
    const { session: page } = target;
    const { found, session, icon, scripts, window, platform } = this.#options;
    this.#frames.follow(page, target.id);
    this.#navigation.follow(page);
    openBridgeChannel(page, this.#frames, {
      started: () => this.showMenu(),
      heard: (frame, message) => this.#hear(frame, message),
    });
    const prepared = Promise.all([
      found,
      page.send("Page.enable", {}),
      page.send("Runtime.enable"),
      // Otherwise the browser reads a page's whole script again for each error that the script creates.
      page.send("Runtime.setMaxCallStackSizeToCapture", { size: 0 }),
      page.send("Page.setLifecycleEventsEnabled", { enabled: true }),
      page.send("Fetch.enable", { patterns: [{ urlPattern: "*" }] }),
      installPageScripts(page, { ...scripts, byteAddress: this.#connection.address }),
    ]);
    // The load that waits for it fails as well, and says so.
    prepared.catch(() => {});
    answerRequests({
      page,
      session,
      prepared,
      icon,
      isMainFrame: this.#frames.isMain,
      origin: (frameId) => {
        const frame = this.#frames.find(frameId);
        return { webContents: this.#shown, webContentsId: this.id, frame: frame && shown(frame) };
      },
      admitConnection: platform.gate.admit,
      byteOrigin: platform.byteServer.origin,
      mayLoad: this.#navigation.mayLoad,
    });
    page.on("Page.lifecycleEvent", ({ frameId, name }) => {
      if (name === "firstPaint" && this.#frames.isMain(frameId) && !isBlank(this.getURL())) window.painted();
    });
    page.on("Page.windowOpen", ({ url }) => {
      // The browser's own attempt is always refused; the shell only learns what the page wanted.
      if (!isBlank(url)) this.#openHandler({ url } as Electron.HandlerDetails);
    });
    target.onCrash(() => this.emit("render-process-gone", createEvent(), { reason: "crashed", exitCode: 1 }));
    target.onGone(() => this.#destroy());

    page.tell("Runtime.runIfWaitingForDebugger");
    return target;
  }

  get #shown() {
    return whole<Electron.WebContents>(this);
  }

  #hear(frame: Frame, message: FromPage): void {
    switch (message.kind) {
      case "send":
      case "invoke":
        this.#receive(frame, message);
        break;
      case "want":
        frame.bytes.wanted(message.number, message.from);
        break;
      case "piece":
        frame.bytes.accept(base64.decode(message.piece).buffer as ArrayBuffer);
        break;
      case "veto":
        this.#navigation.vetoed();
        break;
      case "wanted":
        this.#navigation.wanted(fromBrowser(message.url));
        break;
      case "blob":
        this.#remember(fromBrowser(message.url), message.type);
        break;
      case "pressed":
        this.#press(message.press);
        break;
      case "density":
        this.#zoom.seen(message.density / this.#options.platform.screen.getPrimaryDisplay().scaleFactor);
        break;
      case "language":
        this.#options.platform.speaks(message.tag);
        break;
      case "dragged":
        this.#options.window.dragged(message.drag);
        break;
      case "menu":
        this.#options.menu()?.choose(message.path, this);
        break;
      case "answer":
        this.#questions.get(message.id)?.(message.button);
    }
  }

  #receive(frame: Frame, message: Extract<FromPage, { kind: "send" | "invoke" }>): void {
    const { ipcMain } = this.#options;
    const { pack, open } = frame.packer;
    const sender = { sender: this.#shown, senderFrame: shown(frame) };
    const { kind, channel, args } = message;
    if (kind === "send") {
      open(
        args,
        (values) => ipcMain.sent(sender, channel, values as unknown[]),
        () => {},
      );
      return;
    }
    const { id } = message;
    const fail = (error: Error) =>
      frame.post({ kind: "failure", id, message: String(error?.message ?? error) });
    const answer = (values: unknown[]) =>
      this.#answer(frame, channel, values[0]) ?? ipcMain.invoked(sender, channel, values);
    open(
      args,
      (values) =>
        void answer(values as unknown[])
          .then((value) => frame.post({ kind: "result", id, value: pack(value) }))
          .catch(fail),
      fail,
    );
  }

  #requester(frame: Frame): Requester {
    const userGesture = performance.now() - this.#lastPress < GESTURE_MS;
    return { contents: this.#shown, frame: shown(frame), session: this.#options.session, userGesture };
  }

  #remember(url: string, type: string): void {
    this.#blobs.set(url, type);
    const [oldest = ""] = this.#blobs.keys();
    if (this.#blobs.size > BLOBS_REMEMBERED) this.#blobs.delete(oldest);
  }

  /** Null for what the application's own handlers answer. */
  #answer(frame: Frame, channel: string, question: unknown): Promise<unknown> | null {
    const { rights } = this.#options.platform;
    if (channel === REQUEST_RIGHT) return rights.request(this.#requester(frame), question as RightRequest);
    if (channel === CAPTURE_DISPLAY)
      return rights.captureDisplay(this.#requester(frame), question as DisplayRequest);
    if (channel === INPUT_LOST) return rights.inputLost(question as string);
    return null;
  }

  #press(press: KeyPress | PointerPress): void {
    this.#lastPress = performance.now();
    if ("pointer" in press) {
      const type = press.pointer === "mouse" ? "mouseDown" : "gestureTap";
      this.emit("input-event", createEvent(), { type, modifiers: [] });
      return;
    }
    const event = createEvent();
    this.emit("before-input-event", event, { ...press, type: "keyDown", location: 0, modifiers: [] });
    if (!event.defaultPrevented) this.#options.menu()?.press(press, this);
  }

  #destroy(): void {
    this.#destroyed = true;
    this.#frames.main.detach();
    this.#connection.close();
    this.emit("destroyed");
    this.#navigation.end();
  }
}
