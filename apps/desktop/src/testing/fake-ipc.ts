import { EventEmitter } from "node:events";
import type { IpcMain, IpcMainInvokeEvent, WebFrameMain } from "electron";
import type { Transport } from "../preload/bridge-calls";

/** Both ends of the message channels: the shell's, and that of one page's bridge layer. */
export const fakeIpc = () => {
  const handlers = new Map<string, (event: IpcMainInvokeEvent, argument: unknown) => unknown>();
  const toShell = new EventEmitter();
  const ipc = {
    handle: (channel: string, handler: (event: IpcMainInvokeEvent, argument: unknown) => unknown) =>
      handlers.set(channel, handler),
    removeHandler: (channel: string) => handlers.delete(channel),
    on: toShell.on.bind(toShell),
    off: toShell.off.bind(toShell),
  } as unknown as IpcMain;

  return {
    ipc,
    transportOf(sender: () => IpcMainInvokeEvent, frame: WebFrameMain): Transport {
      const toPage = new EventEmitter();
      Object.assign(frame, {
        send: (channel: string, payload: unknown) => toPage.emit(channel, {}, structuredClone(payload)),
      });
      return {
        invoke: async (channel: string, argument: unknown) => {
          const handler = handlers.get(channel);
          if (!handler) throw new Error(`No handler for ${channel}`);
          return structuredClone(await handler(sender(), structuredClone(argument)));
        },
        send: (channel: string, argument: unknown) => void toShell.emit(channel, sender(), argument),
        on: toPage.on.bind(toPage),
        off: toPage.off.bind(toPage),
      } as unknown as Transport;
    },
  };
};
