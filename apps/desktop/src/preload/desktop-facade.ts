import {
  DESKTOP_BRIDGE_VERSION,
  type DesktopBridge,
  type DesktopEvent,
  type DesktopInput,
  type DesktopMethod,
  type DesktopPayload,
} from "@rurove/desktop-contract/bridge";
import { invoke, listen, type Track, type Transport } from "./bridge-calls";

/** `window.ruroveDesktop` */
export const createFacade = (transport: Transport, track: Track): DesktopBridge => {
  const call =
    <M extends DesktopMethod>(method: M) =>
    (input: DesktopInput<M>) =>
      invoke(transport, method, input);
  const subscribe =
    <E extends DesktopEvent>(event: E) =>
    (callback: (payload: DesktopPayload<E>) => void) =>
      listen(transport, event, callback, track);

  return Object.freeze({
    version: DESKTOP_BRIDGE_VERSION,
    getCapabilities: () => invoke(transport, "getCapabilities", null),
    openExternal: call("openExternal"),
    beginSignIn: (provider, returnPath) => invoke(transport, "beginSignIn", { provider, returnPath }),
    beginConnector: call("beginConnector"),
    setProtection: call("setProtection"),
    resolveClose: call("resolveClose"),
    showMini: call("showMini"),
    updateMini: call("updateMini"),
    resolveMiniCommand: call("resolveMiniCommand"),
    onCapabilitiesChanged: subscribe("onCapabilitiesChanged"),
    onCloseRequest: subscribe("onCloseRequest"),
    onPowerEvent: subscribe("onPowerEvent"),
    onMiniCommand: subscribe("onMiniCommand"),
  } satisfies DesktopBridge);
};
