import {
  DESKTOP_BRIDGE_VERSION,
  DESKTOP_METHODS,
  type DesktopBridgeOf,
  type DesktopEvent,
  type DesktopInput,
  type DesktopMethod,
  type DesktopPage,
  type DesktopPayload,
  type DesktopValue,
  desktopEventsFor,
  desktopMethodsFor,
} from "@rurove/desktop-contract/bridge";
import type { Guard } from "@rurove/desktop-contract/record";
import { type DesktopResult, desktopError, isVoid } from "@rurove/desktop-contract/result";
import { bridgeCall, bridgeEvent } from "../wire/channels";
import type { ShellChannels } from "./shell-channels";

/** Asks the shell; never rejects. */
export const invoke = async <M extends DesktopMethod>(
  shell: ShellChannels,
  method: M,
  input: DesktopInput<M>,
): Promise<DesktopResult<DesktopValue<M>>> => {
  const { input: isInput }: { readonly input: Guard<unknown> } = DESKTOP_METHODS[method];
  if (!isInput(input)) return desktopError("invalid_argument");
  return shell.ask(bridgeCall(method), { version: DESKTOP_BRIDGE_VERSION, input });
};

/** Hears one event until the returned function is called or the document goes. */
export const listen = <E extends DesktopEvent>(
  shell: ShellChannels,
  event: E,
  callback: (payload: DesktopPayload<E>) => void,
): (() => void) => shell.hear(bridgeEvent(event), ({ payload }) => callback(payload));

/** All that the rows of the bridge's table give a page. */
export const bridgeOf = <Page extends DesktopPage>(
  shell: ShellChannels,
  page: Page,
): DesktopBridgeOf<Page> => {
  const calls = desktopMethodsFor(page).map((method) => [
    method,
    // A method without input may be handed on as a callback, and then be given one.
    DESKTOP_METHODS[method].input === isVoid
      ? () => invoke(shell, method, null)
      : (input: DesktopInput<typeof method>) => invoke(shell, method, input),
  ]);
  const subscriptions = desktopEventsFor(page).map((event) => [
    event,
    (callback: (payload: DesktopPayload<typeof event>) => void) => listen(shell, event, callback),
  ]);
  return { version: DESKTOP_BRIDGE_VERSION, ...Object.fromEntries([...calls, ...subscriptions]) };
};
