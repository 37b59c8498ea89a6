import type { IpcMain, IpcMainEvent } from "electron";

/** Hears a one-way channel until the returned function is called. */
export const onMessage = (
  ipc: Pick<IpcMain, "on" | "off">,
  channel: string,
  listener: (message: IpcMainEvent, ...args: unknown[]) => void,
): (() => void) => {
  ipc.on(channel, listener);
  return () => ipc.off(channel, listener);
};
