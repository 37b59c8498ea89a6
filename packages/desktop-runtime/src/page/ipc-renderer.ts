import { createByteTransfer } from "./byte-transfer";
import type { FromPage, ToPage } from "./messages";
import { type Base64, createPacker } from "./packing";

type Listener = (event: object, ...args: unknown[]) => void;

/** Bytes of which a single call makes a string without overflowing the stack. */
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

/** What the browser may hold of arrays that are on their way. */
const MOST_BUFFERED = 4 << 20;
const LOOK_AGAIN_MS = 5;

/** Opened only when the first large array needs it; most documents never do. */
const connectBytes = (address: string) => {
  let socket: WebSocket | null = null;
  const connect = (): WebSocket => {
    if (socket) return socket;
    socket = new WebSocket(address);
    socket.binaryType = "arraybuffer";
    socket.addEventListener("message", ({ data }) => transfer.accept(data));
    socket.addEventListener("close", () => {
      socket = null;
      transfer.cancel();
    });
    return socket;
  };
  const hasRoom = ({ readyState, bufferedAmount }: WebSocket) =>
    readyState === WebSocket.OPEN && bufferedAmount < MOST_BUFFERED;
  const waitForRoom = (): Promise<boolean> | null => {
    const used = connect();
    if (hasRoom(used)) return null;
    return new Promise((resolve) => {
      const look = () => {
        if (used.readyState > WebSocket.OPEN) resolve(false);
        else if (hasRoom(used)) resolve(true);
        else setTimeout(look, LOOK_AGAIN_MS);
      };
      look();
    });
  };
  const transfer = createByteTransfer((piece) => connect().send(piece), waitForRoom);
  const arrival = (number: number) => {
    connect();
    return transfer.arrival(number);
  };
  return { ...transfer, arrival };
};

/** The preload script's way to the application, and the function that takes what comes from there. */
export const createIpcRenderer = (tell: (message: FromPage) => void, byteAddress: string) => {
  const { pack, open } = createPacker(base64, connectBytes(byteAddress));
  const waiting = new Map<number, { resolve(value: unknown): void; reject(error: Error): void }>();
  const listeners = new Map<string, Set<Listener>>();
  let lastId = 0;

  const receive = (message: Extract<ToPage, { kind: "message" | "result" | "failure" }>) => {
    if (message.kind === "message") {
      const { channel, args } = message;
      const deliver = (values: unknown) => {
        for (const listener of [...(listeners.get(channel) ?? [])]) listener({}, ...(values as unknown[]));
      };
      open(args, deliver, () => {});
      return;
    }
    const call = waiting.get(message.id);
    waiting.delete(message.id);
    if (!call) return;
    if (message.kind === "result") open(message.value, call.resolve, call.reject);
    else call.reject(new Error(message.message));
  };

  const off = (channel: string, listener: Listener) => void listeners.get(channel)?.delete(listener);
  const ipcRenderer = {
    invoke: (channel: string, ...args: unknown[]) =>
      new Promise((resolve, reject) => {
        const packed = pack(args);
        lastId += 1;
        waiting.set(lastId, { resolve, reject });
        tell({ kind: "invoke", id: lastId, channel, args: packed });
      }),
    send: (channel: string, ...args: unknown[]) => tell({ kind: "send", channel, args: pack(args) }),
    on(channel: string, listener: Listener) {
      const known = listeners.get(channel) ?? new Set();
      listeners.set(channel, known.add(listener));
    },
    off,
    removeListener: off,
  };
  return { receive, ipcRenderer };
};
