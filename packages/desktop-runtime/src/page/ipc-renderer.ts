import { createByteSocket } from "./byte-socket";
import { createByteTransfer } from "./byte-transfer";
import type { CallMessage, FromPage } from "./messages";
import { type Base64, createPacker } from "./packing";

type Listener = (event: object, ...args: unknown[]) => void;

/** Every browser that we run on has these; the types follow Node.js, which doesn't yet. */
const Bytes = Uint8Array as unknown as { fromBase64(text: string): Uint8Array };
type Bytes = Uint8Array & { toBase64(): string };

const base64: Base64 = {
  encode: (bytes) => (bytes as Bytes).toBase64(),
  decode: (text) => Bytes.fromBase64(text),
};

/** The preload script's way to the application, and the function that takes what comes from there. */
export const createIpcRenderer = (tell: (message: FromPage) => void, byteAddress: string) => {
  const socket = createByteSocket(byteAddress, {
    accept: (piece) => transfer.accept(piece),
    lost: () => transfer.deliverAgain(),
  });
  const transfer = createByteTransfer({
    async want(number, from) {
      await socket.ready();
      tell({ kind: "want", number, from });
    },
    async deliver(piece) {
      await socket.ready();
      if (!socket.deliver(piece)) tell({ kind: "piece", piece: base64.encode(piece) });
    },
  });
  const { pack, open } = createPacker(base64, transfer);
  const waiting = new Map<number, { resolve(value: unknown): void; reject(error: Error): void }>();
  const listeners = new Map<string, Set<Listener>>();
  let lastId = 0;

  const take = (id: number) => {
    const call = waiting.get(id);
    waiting.delete(id);
    return call;
  };

  const receive = (message: CallMessage) => {
    switch (message.kind) {
      case "message": {
        const { channel, args } = message;
        const deliver = (values: unknown) => {
          for (const listener of [...(listeners.get(channel) ?? [])]) listener({}, ...(values as unknown[]));
        };
        open(args, deliver, () => {});
        break;
      }
      case "result": {
        const call = take(message.id);
        if (call) open(message.value, call.resolve, call.reject);
        break;
      }
      case "failure":
        take(message.id)?.reject(new Error(message.message));
        break;
      case "want":
        transfer.wanted(message.number, message.from);
        break;
      case "piece":
        transfer.accept(base64.decode(message.piece).buffer as ArrayBuffer);
    }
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
