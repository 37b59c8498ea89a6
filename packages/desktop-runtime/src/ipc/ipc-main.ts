import { EventEmitter } from "node:events";
import type * as Electron from "electron";
import { createEvent } from "../platform-event";

type InvokeHandler = (event: Electron.IpcMainInvokeEvent, ...args: unknown[]) => unknown;
export type Sender = Pick<Electron.IpcMainEvent, "sender" | "senderFrame">;

/** Where the messages of all pages arrive. */
export class IpcMain extends EventEmitter implements Pick<Electron.IpcMain, "handle" | "removeHandler"> {
  readonly #handlers = new Map<string, InvokeHandler>();

  handle(channel: string, handler: InvokeHandler): void {
    if (this.#handlers.has(channel)) throw new Error(`The channel '${channel}' has a handler already`);
    this.#handlers.set(channel, handler);
  }

  removeHandler(channel: string): void {
    this.#handlers.delete(channel);
  }

  async invoked(sender: Sender, channel: string, args: unknown[]): Promise<unknown> {
    const handler = this.#handlers.get(channel);
    if (!handler) throw new Error(`No handler registered for '${channel}'`);
    return handler(createEvent(sender) as unknown as Electron.IpcMainInvokeEvent, ...args);
  }

  sent(sender: Sender, channel: string, args: unknown[]): void {
    // A channel named "error" would otherwise end the process when nobody listens.
    if (this.listenerCount(channel) > 0) this.emit(channel, createEvent(sender), ...args);
  }
}
