import { fromBrowser } from "../browser/address";
import { createCrossing } from "./crossing";
import { hideNewFrames } from "./hide-new-frames";
import { createIpcRenderer } from "./ipc-renderer";
import { keepAwake } from "./keep-awake";
import { watchInput } from "./keys";
import { type MenuItem, openMenuByAlt } from "./menu";
import { showMessageBox } from "./message-box";
import {
  type BridgeOptions,
  CAPTURE_DISPLAY,
  type CallMessage,
  FROM_HOST,
  type FromPage,
  INPUT_LOST,
  REQUEST_RIGHT,
  START_BRIDGE,
  TO_HOST,
  type ToPage,
} from "./messages";
import { refuseOutsidePages } from "./refuse-outside-pages";
import { watchWindowDrag } from "./window-drag";
import { BRIDGE_SIDE, SERVICES, type Services, WORLD_LINK } from "./world-link";

/**
 * Runs in a world of its own beside the page's: it reaches the application, and the page reaches only what the
 * preload script exposes.
 */

type WindowMessage = Exclude<ToPage, CallMessage>;

type Preload = (
  require: (name: string) => unknown,
  process: object,
  location: object,
  module: { exports: object },
  exports: object,
) => void;

const globals = globalThis as unknown as Record<string, unknown>;
const toHost = globals[TO_HOST] as (text: string) => void;

/** No record that an application sends comes near it; beyond it the browser's own messages break. */
const LONGEST_MESSAGE = 32 << 20;

const tell = (message: FromPage) => {
  const text = JSON.stringify(message);
  if (text.length > LONGEST_MESSAGE) throw new RangeError("The message is too long.");
  toHost(text);
};

/** The preload script sees the pages under their own scheme, wherever the browser keeps them. */
const ownLocation = {
  get href() {
    return fromBrowser(window.location.href);
  },
};

/** Tells the language of the document, now and whenever the page changes it. */
const watchLanguage = (speaks: (tag: string) => void): void => {
  const tell = () => {
    if (document.documentElement.lang) speaks(document.documentElement.lang);
  };
  window.addEventListener("DOMContentLoaded", () => {
    tell();
    new MutationObserver(tell).observe(document.documentElement, { attributeFilter: ["lang"] });
  });
};

/** Tells how many pixels make a unit, which changes with the zoom. */
const watchDensity = (tell: (density: number) => void): void => {
  const density = window.devicePixelRatio;
  tell(density);
  const change = window.matchMedia(`(resolution: ${density}dppx)`);
  change.addEventListener("change", () => watchDensity(tell), { once: true });
};

/** Gives the window what a browser's lacks to be an application's, and takes what the application wants of it. */
const furnishWindow = ({ frame, resizable }: BridgeOptions): ((message: WindowMessage) => void) => {
  let menus: readonly MenuItem[] = [];
  const showFrame = hideNewFrames();
  watchLanguage((tag) => tell({ kind: "language", tag }));
  refuseOutsidePages((url) => tell({ kind: "wanted", url }));
  watchInput((press) => tell({ kind: "pressed", press }));
  watchDensity((density) => tell({ kind: "density", density }));
  openMenuByAlt(
    () => menus,
    (path) => tell({ kind: "menu", path }),
  );
  if (!frame) watchWindowDrag(resizable, (drag) => tell({ kind: "dragged", drag }));

  return (message) => {
    if (message.kind === "menu") menus = message.menus;
    else if (message.kind === "keep-awake") keepAwake(message.on);
    else if (message.kind === "show-frame") showFrame(message.url);
    else showMessageBox(message.box, (button) => tell({ kind: "answer", id: message.id, button }));
  };
};

const isForWindow = (message: ToPage): message is WindowMessage =>
  !["message", "result", "failure", "want", "piece"].includes(message.kind);

const start = (options: BridgeOptions, preload: Preload) => {
  const { argv, platform, byteAddress } = options;
  const { receive, ipcRenderer } = createIpcRenderer(tell, byteAddress);
  const furnish = furnishWindow(options);
  globals[FROM_HOST] = (message: ToPage) => (isForWindow(message) ? furnish(message) : receive(message));

  const sharedElement = document.createElement("i");
  window.dispatchEvent(new MouseEvent(WORLD_LINK, { relatedTarget: sharedElement }));
  const expose = createCrossing(sharedElement, BRIDGE_SIDE);
  expose(SERVICES, {
    veto: () => tell({ kind: "veto" }),
    blobMade: (url, type) => tell({ kind: "blob", url, type }),
    mayUse: (permission) => ipcRenderer.invoke(REQUEST_RIGHT, { permission }) as Promise<boolean>,
    request: (request) => ipcRenderer.invoke(REQUEST_RIGHT, request) as Promise<boolean>,
    captureDisplay: (request) => ipcRenderer.invoke(CAPTURE_DISPLAY, request) as Promise<string | null>,
    inputLost: (label) => ipcRenderer.invoke(INPUT_LOST, label) as Promise<void>,
  } satisfies Services);

  // Without this the browser would let the window be closed unasked.
  window.addEventListener("beforeunload", (event) => event.preventDefault());

  const electron = { ipcRenderer, contextBridge: { exposeInMainWorld: expose } };
  const module = { exports: {} };
  preload(
    (name) => {
      if (name === "electron") return electron;
      throw new Error(`Cannot find module '${name}'`);
    },
    { argv, platform },
    ownLocation,
    module,
    module.exports,
  );
};

globals[START_BRIDGE] = window === top ? start : () => {};
