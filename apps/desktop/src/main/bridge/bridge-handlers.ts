import {
  DESKTOP_BRIDGE_VERSION,
  DESKTOP_METHODS,
  type DesktopInput,
  type DesktopMethod,
  type DesktopValue,
} from "@rurove/desktop-contract/bridge";
import {
  type DesktopCapabilities,
  type DesktopExternalTarget,
  type DesktopResult,
  isDesktopCapabilities,
} from "@rurove/desktop-contract/validate";
import type { DesktopConfig } from "../config/desktop-config";
import { DesktopHandlerError, desktopError } from "./desktop-error";
import { externalTargetUrl } from "./navigation";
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

type Offer = Omit<DesktopCapabilities, "platform" | "windowsMicSwitch">;

/** The methods without which a capability would be an empty promise. */
const CAPABILITY_METHODS: Readonly<Record<keyof Offer, readonly DesktopMethod[]>> = {
  systemAudio: [],
  miniWindow: ["showMini", "updateMini", "resolveMiniCommand", "sendCommand"],
  signIn: ["beginSignIn"],
  connector: ["beginConnector"],
  lifecycle: ["setProtection", "resolveClose"],
};

export interface BridgeHandlers {
  /** Answers a page's request and never throws. */
  invoke(method: DesktopMethod, event: Sender, wire: unknown): Promise<DesktopResult<unknown>>;
  readonly capabilities: DesktopCapabilities;
  /** Without a handler the method answers "capability_unavailable" again. */
  registerModule<M extends DesktopMethod>(method: M, handle?: BridgeHandler<M>): void;
  /** Tells the pages what is offered; it gates no call. */
  setCapabilities(update: Partial<Offer>): void;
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
  open: (url: string) => Promise<unknown>,
  platform: DesktopCapabilities["platform"],
  windowsStore = false,
): BridgeHandlers => {
  const handlers = new Map<DesktopMethod, BridgeHandler<DesktopMethod>>();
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
      await open(url);
      return null;
    } finally {
      opening = false;
    }
  };

  const answer = async (method: DesktopMethod, event: Sender, wire: unknown): Promise<unknown> => {
    const { generation } = registry.assert(event, method);
    const { input: isInput, value: isValue } = DESKTOP_METHODS[method];
    const input = readRequest(wire);
    if (!isInput(input)) throw new DesktopHandlerError("invalid_argument");
    const handle = handlers.get(method);
    if (!handle) throw new DesktopHandlerError("capability_unavailable");
    const value = await handle(input, event, () => registry.trusts(event, method, generation));
    registry.assert(event, method, generation);
    if (!isValue(value)) throw new DesktopHandlerError("internal_error");
    return value;
  };

  const bridge: BridgeHandlers = {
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

    registerModule(method, handle) {
      // The map forgets which method a handler is for; `answer` pairs them again by name.
      if (handle) handlers.set(method, handle as unknown as BridgeHandler<DesktopMethod>);
      else handlers.delete(method);
    },

    setCapabilities(update) {
      const next = { ...capabilities, ...update };
      if (!isDesktopCapabilities(next)) throw new Error("Invalid desktop capability");
      const keys = Object.keys(update) as (keyof Offer)[];
      for (const key of keys) {
        const offered = update[key] === "available" || update[key] === true;
        if (offered && !CAPABILITY_METHODS[key].every((method) => handlers.has(method))) {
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

  bridge.registerModule("getCapabilities", () => capabilities);
  bridge.registerModule("openExternal", openExternal);
  return bridge;
};
