import { randomBytes } from "node:crypto";
import { once } from "node:events";
import type { AddressInfo } from "node:net";
import { type WebSocket, WebSocketServer } from "ws";
import { PAGE_ORIGIN } from "../browser/address";
import { type ByteTransfer, createByteTransfer } from "../page/byte-transfer";

/** One page's connection for large byte arrays. */
export interface ByteConnection extends ByteTransfer {
  /** Known to the page's bridge world alone. */
  readonly address: string;
  /** The page has gone. */
  close(): void;
}

export interface ByteServer {
  /** What a bridge world's policy has to admit. */
  readonly origin: string;
  open(): ByteConnection;
}

/** Takes the connections by which pages exchange large byte arrays with the application. */
export const openByteServer = async (): Promise<ByteServer> => {
  const connections = new Map<string, (socket: WebSocket) => void>();
  const server = new WebSocketServer({ host: "127.0.0.1", port: 0, perMessageDeflate: false });
  await once(server, "listening");
  const origin = `ws://127.0.0.1:${(server.address() as AddressInfo).port}`;

  server.on("connection", (socket, { url = "", headers }) => {
    const accept = connections.get(url.slice(1));
    if (accept && headers.origin === PAGE_ORIGIN) accept(socket);
    else socket.terminate();
  });

  return {
    origin,
    open() {
      const secret = randomBytes(32).toString("hex");
      let current: WebSocket | null = null;
      let waiting: Uint8Array[] = [];
      const transfer = createByteTransfer((piece) => {
        if (current) current.send(piece);
        else waiting.push(piece);
      });
      connections.set(secret, (socket) => {
        current = socket;
        socket.binaryType = "arraybuffer";
        socket.on("message", (piece: ArrayBuffer) => transfer.accept(piece));
        socket.on("error", () => {});
        socket.on("close", () => {
          // A new document has a connection of its own by now.
          if (current !== socket) return;
          current = null;
          transfer.cancel();
        });
        for (const piece of waiting) socket.send(piece);
        waiting = [];
      });
      return {
        ...transfer,
        address: `${origin}/${secret}`,
        close() {
          connections.delete(secret);
          current?.terminate();
        },
      };
    },
  };
};
