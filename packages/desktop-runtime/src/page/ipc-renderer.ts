import type { FromPage, ToPage } from "./messages";
import { type Base64, pack, unpack } from "./parcel";

type Listener = (event: object, ...args: unknown[]) => void;

/** Bytes of which a single call of the browser's own encoder makes a string without overflowing the stack. */
const CHUNK = 0x8000;

const base64: Base64 = {
  encode(bytes) {
    let text = "";
    for (let at = 0; at < bytes.length; at += CHUNK)
      text += String.fromCharCode(...bytes.subarray(at, at + CHUNK));
    return btoa(text);
  },
  decode: (text) => Uint8Array.from(atob(text), (character) => character.charCodeAt(0)),
};

/** The preload script's way to the application, and the function that takes what comes from there. */
export const createIpcRenderer = (tell: (message: FromPage) => void) => {
  const waiting = new Map<number, { resolve(value: unknown): void; reject(error: Error): void }>();
  const listeners = new Map<string, Set<Listener>>();
  let lastId = 0;

  const receive = (message: Extract<ToPage, { kind: "message" | "result" | "failure" }>) => {
    if (message.kind === "message") {
      const args = unpack(message.args, base64) as unknown[];
      for (const listener of [...(listeners.get(message.channel) ?? [])]) listener({}, ...args);
      return;
    }
    const call = waiting.get(message.id);
    waiting.delete(message.id);
    if (message.kind === "result") call?.resolve(unpack(message.value, base64));
    else call?.reject(new Error(message.message));
  };

  const off = (channel: string, listener: Listener) => void listeners.get(channel)?.delete(listener);
  const ipcRenderer = {
    invoke: (channel: string, ...args: unknown[]) =>
      new Promise((resolve, reject) => {
        const packed = pack(args, base64);
        lastId += 1;
        waiting.set(lastId, { resolve, reject });
        tell({ kind: "invoke", id: lastId, channel, args: packed });
      }),
    send: (channel: string, ...args: unknown[]) => tell({ kind: "send", channel, args: pack(args, base64) }),
    on(channel: string, listener: Listener) {
      const known = listeners.get(channel) ?? new Set();
      listeners.set(channel, known.add(listener));
    },
    off,
    removeListener: off,
  };
  return { receive, ipcRenderer };
};
