import { DESKTOP_METHODS, type DesktopMethod, IPC_PREFIX } from "@rurove/desktop-contract/bridge";
import type { IpcMain } from "electron";
import type { BridgeHandlers } from "./bridge-handlers";

/** Opens one request channel for each method; the returned function closes them. */
export const serveBridge = (ipc: Pick<IpcMain, "handle" | "removeHandler">, bridge: BridgeHandlers) => {
  const methods = Object.keys(DESKTOP_METHODS) as DesktopMethod[];
  for (const method of methods) {
    ipc.handle(IPC_PREFIX + method, (event, wire) => bridge.invoke(method, event, wire));
  }
  return (): void => {
    for (const method of methods) ipc.removeHandler(IPC_PREFIX + method);
  };
};
