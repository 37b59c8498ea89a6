import type { KeyPress, PointerPress } from "./keys";
import type { MenuItem, MenuPath } from "./menu";
import type { MessageBox } from "./message-box";
import type { Packed } from "./packing";
import type { WindowDrag } from "./window-drag";

/** A large byte array on its way, in either direction. */
type ByteMessage =
  | { kind: "want"; number: number; from: number }
  /** In base64, where there is no connection for it. */
  | { kind: "piece"; piece: string };

/** What a page's bridge world tells the application. */
export type FromPage =
  | ByteMessage
  | { kind: "invoke"; id: number; channel: string; args: Packed }
  | { kind: "send"; channel: string; args: Packed }
  /** The page itself wants to stay. */
  | { kind: "veto" }
  /** The page wanted to go where it can't. */
  | { kind: "wanted"; url: string }
  | { kind: "blob"; url: string; type: string }
  | { kind: "pressed"; press: KeyPress | PointerPress }
  /** So many pixels make a unit of the page. */
  | { kind: "density"; density: number }
  | { kind: "language"; tag: string }
  | { kind: "dragged"; drag: WindowDrag }
  | { kind: "menu"; path: MenuPath }
  | { kind: "answer"; id: number; button: number };

/** Calls and events of the application itself. */
export type CallMessage =
  | ByteMessage
  | { kind: "result"; id: number; value: Packed }
  | { kind: "failure"; id: number; message: string }
  | { kind: "message"; channel: string; args: Packed };

/** What the application tells a page's bridge world. */
export type ToPage =
  | CallMessage
  | { kind: "menu"; menus: readonly MenuItem[] }
  | { kind: "ask"; id: number; box: MessageBox }
  | { kind: "keep-awake"; on: boolean }
  /** What the page has made and loads into a frame may be there. */
  | { kind: "show-frame"; url: string };

/** Calls to the platform itself; the application's own handlers never see them. */
export const REQUEST_RIGHT = "platform:request-right";
export const CAPTURE_DISPLAY = "platform:capture-display";
export const INPUT_LOST = "platform:input-lost";

/** How the application and the bridge world call each other, as names on the latter's global object. */
export const TO_HOST = "__host";
export const FROM_HOST = "__fromHost";

/** Global function of the bridge world that takes its options and the preload script. */
export const START_BRIDGE = "__startBridge";

/** The isolated world that preload scripts run in. */
export const BRIDGE_WORLD = "bridge";

/** What the bridge world is told about itself before its script runs. */
export interface BridgeOptions {
  /** What the preload script finds as `process.argv`. */
  readonly argv: readonly string[];
  readonly platform: string;
  /** Address of the connection for large byte arrays. */
  readonly byteAddress: string;
  /** A window without a frame has to be moved and resized from within. */
  readonly frame: boolean;
  readonly resizable: boolean;
}
