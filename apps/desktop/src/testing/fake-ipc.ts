import { EventEmitter } from "node:events";
import type { IpcMain, IpcMainInvokeEvent, IpcRenderer, WebFrameMain } from "electron";

/** Both ends of the message channels: the shell's, and that of one page's bridge layer. */
export const fakeIpc = () => {
  const handlers = new Map<string, (event: IpcMainInvokeEvent, ...args: unknown[]) => unknown>();
  const toShell = new EventEmitter();
  const ipc = {
    handle: (channel: string, handler: (event: IpcMainInvokeEvent, ...args: unknown[]) => unknown) =>
      handlers.set(channel, handler),
    removeHandler: (channel: string) => handlers.delete(channel),
    on: toShell.on.bind(toShell),
    off: toShell.off.bind(toShell),
  } as unknown as IpcMain;

  return {
    ipc,
    transportOf(sender: () => IpcMainInvokeEvent, frame: WebFrameMain): IpcRenderer {
      const toPage = new EventEmitter();
      Object.assign(frame, {
        send: (channel: string, payload: unknown) => toPage.emit(channel, {}, structuredClone(payload)),
      });
      return {
        invoke: async (channel: string, ...args: unknown[]) => {
          const handler = handlers.get(channel);
          if (!handler) throw new Error(`No handler for ${channel}`);
          return structuredClone(await handler(sender(), ...structuredClone(args)));
        },
        send: (channel: string, ...args: unknown[]) => void toShell.emit(channel, sender(), ...args),
        on: toPage.on.bind(toPage),
        off: toPage.off.bind(toPage),
      } as unknown as IpcRenderer;
    },
  };
};
