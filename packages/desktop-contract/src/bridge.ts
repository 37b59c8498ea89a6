import { isDesktopCapabilities } from "./capabilities";
import { isDesktopConnectorInput, isDesktopConnectorReceipt } from "./connectors";
import { isDesktopExternalTarget } from "./external-target";
import {
  isDesktopCloseRequest,
  isDesktopCloseResolution,
  isDesktopPowerEvent,
  isDesktopProtection,
} from "./lifecycle";
import {
  isDesktopMiniCommandInput,
  isDesktopMiniCommandRequest,
  isDesktopMiniCommandResolution,
  isDesktopMiniContext,
  isDesktopMiniSnapshot,
} from "./mini-window";
import type { Locale } from "./paths";
import { type Guard, type Guarded, isBoolean, isUuid } from "./record";
import { isUnkeptMark } from "./recording";
import { type DesktopResult, isVoid } from "./result";
import { isDesktopSignInInput } from "./sign-in";

export const DESKTOP_BRIDGE_VERSION = 1;

/** Every request and event channel of the bridge is this prefix and the method's or event's name. */
export const IPC_PREFIX = "rurove.desktop.v1.";

/** The window whose page has a method or hears an event. */
export type DesktopPage = "main" | "mini";

/**
 * What the shell can offer or not. Its methods come from one module of the shell, all of them or none; a method that
 * belongs to none is always there.
 */
export type DesktopOffer = "lifecycle" | "miniWindow" | "signIn" | "connector" | "unkeptMarks";

interface MethodRow {
  readonly page: DesktopPage;
  readonly offer?: DesktopOffer;
  readonly input: Guard<unknown>;
  readonly value: Guard<unknown>;
}

/** What a page may ask of the shell. Everything else about a method follows from its row. */
export const DESKTOP_METHODS = {
  getCapabilities: { page: "main", input: isVoid, value: isDesktopCapabilities },
  openExternal: { page: "main", input: isDesktopExternalTarget, value: isVoid },
  beginSignIn: { page: "main", offer: "signIn", input: isDesktopSignInInput, value: isVoid },
  beginConnector: {
    page: "main",
    offer: "connector",
    input: isDesktopConnectorInput,
    value: isDesktopConnectorReceipt,
  },
  setProtection: { page: "main", offer: "lifecycle", input: isDesktopProtection, value: isVoid },
  resolveClose: { page: "main", offer: "lifecycle", input: isDesktopCloseResolution, value: isVoid },
  markUnkept: { page: "main", offer: "unkeptMarks", input: isUnkeptMark, value: isVoid },
  isMarkedUnkept: { page: "main", offer: "unkeptMarks", input: isUuid, value: isBoolean },
  showMini: { page: "main", offer: "miniWindow", input: isDesktopMiniContext, value: isVoid },
  updateMini: { page: "main", offer: "miniWindow", input: isDesktopMiniSnapshot, value: isVoid },
  resolveMiniCommand: {
    page: "main",
    offer: "miniWindow",
    input: isDesktopMiniCommandResolution,
    value: isVoid,
  },
  sendCommand: { page: "mini", offer: "miniWindow", input: isDesktopMiniCommandInput, value: isVoid },
} as const satisfies Record<string, MethodRow>;

/** What the shell tells a page. */
export const DESKTOP_EVENTS = {
  onCapabilitiesChanged: { page: "main", value: isDesktopCapabilities },
  onCloseRequest: { page: "main", value: isDesktopCloseRequest },
  onPowerEvent: { page: "main", value: isDesktopPowerEvent },
  onMiniCommand: { page: "main", value: isDesktopMiniCommandRequest },
  onSnapshot: { page: "mini", value: isDesktopMiniSnapshot },
} as const satisfies Record<string, { readonly page: DesktopPage; readonly value: Guard<unknown> }>;

type Methods = typeof DESKTOP_METHODS;
type Events = typeof DESKTOP_EVENTS;

export type DesktopMethod = keyof Methods;
export type DesktopInput<M extends DesktopMethod> = Guarded<Methods[M]["input"]>;
export type DesktopValue<M extends DesktopMethod> = Guarded<Methods[M]["value"]>;
export type DesktopEvent = keyof Events;
export type DesktopPayload<E extends DesktopEvent> = Guarded<Events[E]["value"]>;

/** The names of the rows for one page. */
type NamesFor<Rows, Page extends DesktopPage> = {
  [Name in keyof Rows]: Rows[Name] extends { readonly page: Page } ? Name : never;
}[keyof Rows];

type Call<M extends DesktopMethod> =
  DesktopInput<M> extends null
    ? () => Promise<DesktopResult<DesktopValue<M>>>
    : (input: DesktopInput<M>) => Promise<DesktopResult<DesktopValue<M>>>;
/** Answers with the function that ends the subscription. */
type Subscribe<E extends DesktopEvent> = (callback: (payload: DesktopPayload<E>) => void) => () => void;

/** A page's object as the rows describe it. */
export type DesktopBridgeOf<Page extends DesktopPage> = {
  readonly version: typeof DESKTOP_BRIDGE_VERSION;
} & { readonly [M in NamesFor<Methods, Page>]: Call<M> } & {
  readonly [E in NamesFor<Events, Page>]: Subscribe<E>;
};

/** `window.ruroveDesktop`, in the main window's page. */
export interface DesktopBridge extends Omit<DesktopBridgeOf<"main">, "beginSignIn"> {
  readonly beginSignIn: (
    provider: DesktopInput<"beginSignIn">["provider"],
    returnPath: string,
  ) => Promise<DesktopResult<null>>;
}

/** `window.ruroveDesktopMini`, in the small window's page. */
export type DesktopMiniBridge = DesktopBridgeOf<"mini">;

const namesFor = <Name extends string>(
  rows: Readonly<Record<Name, { readonly page: DesktopPage }>>,
  page: DesktopPage,
): Name[] => (Object.keys(rows) as Name[]).filter((name) => rows[name].page === page);

export const desktopMethodsFor = (page: DesktopPage): DesktopMethod[] => namesFor(DESKTOP_METHODS, page);
export const desktopEventsFor = (page: DesktopPage): DesktopEvent[] => namesFor(DESKTOP_EVENTS, page);

/** `window.ruroveDesktopEnvironment`: what the page must know before it can ask. */
export interface DesktopEnvironment {
  readonly locale: Locale;
  /** Origin under which the same application stands in a browser. */
  readonly browserOrigin: string;
}

/** `window.ruroveNotifications` */
export interface DesktopNotifications {
  readonly version: typeof DESKTOP_BRIDGE_VERSION;
  readonly bringForward: () => void;
}
