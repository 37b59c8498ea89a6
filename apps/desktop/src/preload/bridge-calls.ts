import {
  DESKTOP_BRIDGE_VERSION,
  DESKTOP_EVENTS,
  DESKTOP_METHODS,
  type DesktopEvent,
  type DesktopInput,
  type DesktopMethod,
  type DesktopPayload,
  type DesktopValue,
  IPC_PREFIX,
} from "@rurove/desktop-contract/bridge";
import { type Guard, record } from "@rurove/desktop-contract/record";
import { type DesktopFailure, type DesktopResult, isDesktopResult } from "@rurove/desktop-contract/validate";
import type { IpcRenderer } from "electron";

/** The channels to the shell, which only the bridge layer has. */
export type Transport = Pick<IpcRenderer, "invoke" | "send" | "on" | "off">;

/** Takes what must be undone when the document goes. */
export type Track = (unsubscribe: () => void) => void;

const failure = (
  code: "invalid_argument" | "bridge_incompatible" | "transport_unavailable",
): DesktopFailure => ({
  ok: false,
  error: {
    code,
    message: `Desktop operation failed: ${code}`,
    retryable: code === "transport_unavailable",
  },
});

/** Asks the shell; never rejects. Input and answer are both checked here, so the page sees only sound records. */
export const invoke = async <M extends DesktopMethod>(
  transport: Transport,
  method: M,
  input: DesktopInput<M>,
): Promise<DesktopResult<DesktopValue<M>>> => {
  const check: { input: Guard<unknown>; value: Guard<unknown> } = DESKTOP_METHODS[method];
  if (!check.input(input)) return failure("invalid_argument");
  try {
    const reply: unknown = await transport.invoke(IPC_PREFIX + method, {
      version: DESKTOP_BRIDGE_VERSION,
      input,
    });
    return isDesktopResult(reply, check.value)
      ? (reply as DesktopResult<DesktopValue<M>>)
      : failure("bridge_incompatible");
  } catch {
    return failure("transport_unavailable");
  }
};

/** Hears one event until the returned function is called or the document goes. */
export const listen = <E extends DesktopEvent>(
  transport: Transport,
  event: E,
  callback: (payload: DesktopPayload<E>) => void,
  track: Track,
): (() => void) => {
  let active = true;
  const receive = (_event: unknown, message: unknown): void => {
    const wire = record(message, ["version", "payload"]);
    if (active && wire?.version === DESKTOP_BRIDGE_VERSION && DESKTOP_EVENTS[event](wire.payload)) {
      callback(wire.payload as DesktopPayload<E>);
    }
  };
  const unsubscribe = (): void => {
    if (!active) return;
    active = false;
    transport.off(IPC_PREFIX + event, receive);
  };
  transport.on(IPC_PREFIX + event, receive);
  track(unsubscribe);
  return unsubscribe;
};
