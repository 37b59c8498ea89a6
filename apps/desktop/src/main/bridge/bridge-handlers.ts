import {
  DESKTOP_BRIDGE_VERSION,
  DESKTOP_METHODS,
  type DesktopInput,
  type DesktopMethod,
  type DesktopOffer,
  type DesktopValue,
} from "@rurove/desktop-contract/bridge";
import { type DesktopCapabilities, isDesktopCapabilities } from "@rurove/desktop-contract/capabilities";
import type { DesktopExternalTarget } from "@rurove/desktop-contract/external-target";
import { type DesktopResult, desktopError } from "@rurove/desktop-contract/result";
import { bridgeCall } from "../../wire/channels";
import { externalTargetUrl } from "../pages/page-addresses";
import type { DesktopConfig } from "../startup/desktop-config";
import { DesktopHandlerError } from "./desktop-error";
import type { PageChannels } from "./page-channels";
import type { Sender, TrustedWindowRegistry } from "./trusted-window-registry";

/**
 * Answers one bridge method; the input has been checked. `ownerCurrent` tells at any later moment whether the
 * calling document is still the one that asked.
 */
export type BridgeHandler<M extends DesktopMethod> = (
  input: DesktopInput<M>,
  event: Sender,
  ownerCurrent: () => boolean,
) => DesktopValue<M> | Promise<DesktopValue<M>>;

/** Handlers for exactly the methods whose row names this offer; those of no offer are the bridge's own. */
export type HandlersOf<Offer extends DesktopOffer | undefined> = {
  readonly [M in DesktopMethod as OfferOf<M> extends Offer ? M : never]: BridgeHandler<M>;
};
type OfferOf<M extends DesktopMethod> = (typeof DESKTOP_METHODS)[M] extends { readonly offer: infer Offer }
  ? Offer
  : undefined;

type Offers = Omit<DesktopCapabilities, "platform" | "windowsMicSwitch">;

export interface BridgeHandlers {
  /** Answers a page's request and never throws. */
  invoke<M extends DesktopMethod>(
    method: M,
    event: Sender,
    wire: unknown,
  ): Promise<DesktopResult<DesktopValue<M>>>;
  readonly capabilities: DesktopCapabilities;
  /** Without handlers the module's methods answer "capability_unavailable" again. */
  registerModule<Offer extends DesktopOffer>(offer: Offer, handlers?: HandlersOf<Offer>): void;
  /** Tells the pages what is offered; it gates no call. */
  setCapabilities(update: Partial<Offers>): void;
  onCapabilitiesChanged(listener: (capabilities: DesktopCapabilities) => void): () => void;
}

const own = (value: object, key: string): unknown => Object.getOwnPropertyDescriptor(value, key)?.value;

/** The input of a versioned request. */
const readRequest = (wire: unknown): unknown => {
  if (wire === null || typeof wire !== "object" || own(wire, "version") !== DESKTOP_BRIDGE_VERSION) {
    throw new DesktopHandlerError("bridge_incompatible");
  }
  const input = Object.getOwnPropertyDescriptor(wire, "input");
  if (!input || !("value" in input) || Reflect.ownKeys(wire).length !== 2) {
    throw new DesktopHandlerError("invalid_argument");
  }
  return input.value;
};

export const createBridgeHandlers = (
  config: DesktopConfig,
  registry: TrustedWindowRegistry,
  open: (url: string, purpose: DesktopExternalTarget["purpose"]) => Promise<unknown>,
  platform: DesktopCapabilities["platform"],
  windowsStore = false,
): BridgeHandlers => {
  const modules = new Map<DesktopOffer, object>();
  const listeners = new Set<(capabilities: DesktopCapabilities) => void>();
  let opening = false;

  let capabilities = Object.freeze({
    platform,
    systemAudio: "unsupported",
    miniWindow: false,
    signIn: "unavailable",
    connector: "unavailable",
    lifecycle: "unavailable",
    ...(platform === "win32" && { windowsMicSwitch: windowsStore ? "app" : "desktop-apps" }),
  } as DesktopCapabilities);

  const openExternal = async (target: DesktopExternalTarget): Promise<null> => {
    const url =
      target.purpose === "microphone-settings" && platform !== "win32"
        ? null
        : externalTargetUrl(target, config);
    if (url === null) throw new DesktopHandlerError("unsafe_target");
    if (opening) throw new DesktopHandlerError("operation_busy");
    opening = true;
    try {
      await open(url, target.purpose);
      return null;
    } finally {
      opening = false;
    }
  };

  const own: HandlersOf<undefined> = { getCapabilities: () => capabilities, openExternal };
  const handlerOf = (method: DesktopMethod): BridgeHandler<DesktopMethod> | undefined => {
    const { offer }: { readonly input: unknown; readonly offer?: DesktopOffer } = DESKTOP_METHODS[method];
    const handlers = (offer ? modules.get(offer) : own) as HandlersOf<undefined | DesktopOffer> | undefined;
    // Of any method it can't be said which input its handler takes; `answer` pairs the two by name.
    return handlers?.[method] as BridgeHandler<DesktopMethod> | undefined;
  };

  const answer = async <M extends DesktopMethod>(
    method: M,
    event: Sender,
    wire: unknown,
  ): Promise<DesktopValue<M>> => {
    const { generation } = registry.assert(event, method);
    const { input: isInput, value: isValue } = DESKTOP_METHODS[method];
    const input = readRequest(wire);
    if (!isInput(input)) throw new DesktopHandlerError("invalid_argument");
    const handle = handlerOf(method);
    if (!handle) throw new DesktopHandlerError("capability_unavailable");
    const value = await handle(input, event, () => registry.trusts(event, method, generation));
    registry.assert(event, method, generation);
    if (!isValue(value)) throw new DesktopHandlerError("internal_error");
    return value as DesktopValue<M>;
  };

  return {
    async invoke(method, event, wire) {
      try {
        return { ok: true, value: await answer(method, event, wire) };
      } catch (failure) {
        return desktopError(failure instanceof DesktopHandlerError ? failure.code : "internal_error");
      }
    },

    get capabilities() {
      return capabilities;
    },

    registerModule(offer, handlers) {
      if (handlers) modules.set(offer, handlers);
      else modules.delete(offer);
    },

    setCapabilities(update) {
      const next = { ...capabilities, ...update };
      if (!isDesktopCapabilities(next)) throw new Error("Invalid desktop capability");
      const keys = Object.keys(update) as (keyof Offers)[];
      for (const key of keys) {
        const offered = update[key] === "available" || update[key] === true;
        if (offered && key !== "systemAudio" && !modules.has(key)) {
          throw new Error("Desktop capability has no handler");
        }
      }
      if (keys.every((key) => capabilities[key] === next[key])) return;
      capabilities = Object.freeze(next);
      for (const listener of [...listeners]) {
        try {
          listener(capabilities);
        } catch {
          // One module's trouble is not the next one's.
        }
      }
    },

    onCapabilitiesChanged(listener) {
      listeners.add(listener);
      return () => listeners.delete(listener);
    },
  };
};

/** Opens the channels of every method. */
export const serveBridge = (channels: PageChannels, bridge: BridgeHandlers): void => {
  for (const method of Object.keys(DESKTOP_METHODS) as DesktopMethod[]) {
    channels.handle(bridgeCall(method), (wire, _document, sender) => bridge.invoke(method, sender, wire));
  }
};
