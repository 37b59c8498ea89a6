import type { Guard, Guarded } from "./record";
import {
  type DesktopResult,
  isDesktopCapabilities,
  isDesktopCloseRequest,
  isDesktopCloseResolution,
  isDesktopConnectorInput,
  isDesktopConnectorReceipt,
  isDesktopExternalTarget,
  isDesktopMiniCommandInput,
  isDesktopMiniCommandRequest,
  isDesktopMiniCommandResolution,
  isDesktopMiniContext,
  isDesktopMiniSnapshot,
  isDesktopPowerEvent,
  isDesktopProtection,
  isDesktopSignInInput,
  isVoid,
} from "./validate";

export const DESKTOP_BRIDGE_VERSION = 1;

/** Every request and event channel of the bridge is this prefix and the method's or event's name. */
export const IPC_PREFIX = "rurove.desktop.v1.";

/** What a page may ask of the shell. A new method starts with its line here. */
export const DESKTOP_METHODS = {
  getCapabilities: { input: isVoid, value: isDesktopCapabilities },
  openExternal: { input: isDesktopExternalTarget, value: isVoid },
  beginSignIn: { input: isDesktopSignInInput, value: isVoid },
  beginConnector: { input: isDesktopConnectorInput, value: isDesktopConnectorReceipt },
  setProtection: { input: isDesktopProtection, value: isVoid },
  resolveClose: { input: isDesktopCloseResolution, value: isVoid },
  showMini: { input: isDesktopMiniContext, value: isVoid },
  updateMini: { input: isDesktopMiniSnapshot, value: isVoid },
  resolveMiniCommand: { input: isDesktopMiniCommandResolution, value: isVoid },
  sendCommand: { input: isDesktopMiniCommandInput, value: isVoid },
} as const satisfies Record<string, { input: Guard<unknown>; value: Guard<unknown> }>;

export type DesktopMethod = keyof typeof DESKTOP_METHODS;
export type DesktopInput<M extends DesktopMethod> = Guarded<(typeof DESKTOP_METHODS)[M]["input"]>;
export type DesktopValue<M extends DesktopMethod> = Guarded<(typeof DESKTOP_METHODS)[M]["value"]>;

/** What the shell tells a page. */
export const DESKTOP_EVENTS = {
  onCapabilitiesChanged: isDesktopCapabilities,
  onCloseRequest: isDesktopCloseRequest,
  onPowerEvent: isDesktopPowerEvent,
  onMiniCommand: isDesktopMiniCommandRequest,
  onSnapshot: isDesktopMiniSnapshot,
} as const satisfies Record<string, Guard<unknown>>;

export type DesktopEvent = keyof typeof DESKTOP_EVENTS;
export type DesktopPayload<E extends DesktopEvent> = Guarded<(typeof DESKTOP_EVENTS)[E]>;

type Call<M extends DesktopMethod> =
  DesktopInput<M> extends null
    ? () => Promise<DesktopResult<DesktopValue<M>>>
    : (input: DesktopInput<M>) => Promise<DesktopResult<DesktopValue<M>>>;
/** Answers with the function that ends the subscription. */
type Subscribe<E extends DesktopEvent> = (callback: (payload: DesktopPayload<E>) => void) => () => void;

/** `window.ruroveDesktop`, in the main window's page. */
export interface DesktopBridge {
  readonly version: typeof DESKTOP_BRIDGE_VERSION;
  readonly getCapabilities: Call<"getCapabilities">;
  readonly openExternal: Call<"openExternal">;
  readonly beginSignIn: (
    provider: DesktopInput<"beginSignIn">["provider"],
    returnPath: string,
  ) => Promise<DesktopResult<null>>;
  readonly beginConnector: Call<"beginConnector">;
  readonly setProtection: Call<"setProtection">;
  readonly resolveClose: Call<"resolveClose">;
  readonly showMini: Call<"showMini">;
  readonly updateMini: Call<"updateMini">;
  readonly resolveMiniCommand: Call<"resolveMiniCommand">;
  readonly onCapabilitiesChanged: Subscribe<"onCapabilitiesChanged">;
  readonly onCloseRequest: Subscribe<"onCloseRequest">;
  readonly onPowerEvent: Subscribe<"onPowerEvent">;
  readonly onMiniCommand: Subscribe<"onMiniCommand">;
}

/** The bridge object of the mini window's page. */
export interface DesktopMiniBridge {
  readonly version: typeof DESKTOP_BRIDGE_VERSION;
  readonly sendCommand: Call<"sendCommand">;
  readonly onSnapshot: Subscribe<"onSnapshot">;
}

/** `window.ruroveDesktopEnvironment`: what the page must know before it can ask. */
export interface DesktopEnvironment {
  readonly locale: "ja" | "en" | "vi";
  /** Origin under which the same application stands in a browser. */
  readonly browserOrigin: string;
}

/** `window.ruroveNotifications` */
export interface DesktopNotifications {
  readonly version: typeof DESKTOP_BRIDGE_VERSION;
  readonly bringForward: () => void;
}
