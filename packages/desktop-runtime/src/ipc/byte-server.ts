import { randomBytes } from "node:crypto";
import { once } from "node:events";
import type { IncomingMessage } from "node:http";
import type { AddressInfo } from "node:net";
import { type WebSocket, WebSocketServer } from "ws";
import { PAGE_ORIGIN } from "../browser/address";

/** One page's connection for large byte arrays. */
export interface ByteConnection {
  /** Known to the page's bridge world alone. */
  readonly address: string;
  /** False when there is none. */
  deliver(piece: Uint8Array): boolean;
  /** The page has gone. */
  close(): void;
}

export interface ConnectionListener {
  accept(piece: ArrayBuffer): void;
  /** The connection has ended, perhaps with pieces in it. */
  lost(): void;
}

export interface ByteServer {
  /** What a page's policy has to admit. */
  readonly origin: string;
  open(listener: ConnectionListener): ByteConnection;
}

/** Takes the connections by which pages exchange large byte arrays with the application. */
export const openByteServer = async (): Promise<ByteServer> => {
  const connections = new Map<string, (socket: WebSocket) => void>();
  const server = new WebSocketServer({
    host: "127.0.0.1",
    port: 0,
    perMessageDeflate: false,
    // The page's policy admits this place for the page, too, which doesn't know the secret.
    verifyClient: ({ origin, req: { url = "" } }: { origin: string; req: IncomingMessage }) =>
      origin === PAGE_ORIGIN && connections.has(url.slice(1)),
  });
  await once(server, "listening");
  const origin = `ws://127.0.0.1:${(server.address() as AddressInfo).port}`;

  server.on("connection", (socket, { url = "" }) => connections.get(url.slice(1))?.(socket));

  return {
    origin,
    open({ accept, lost }) {
      const secret = randomBytes(32).toString("hex");
      let current: WebSocket | null = null;
      connections.set(secret, (socket) => {
        current = socket;
        socket.binaryType = "arraybuffer";
        socket.on("message", accept);
        socket.on("error", () => {});
        socket.on("close", () => {
          // A new document has a connection of its own by now.
          if (current !== socket) return;
          current = null;
          lost();
        });
      });
      return {
        address: `${origin}/${secret}`,
        deliver(piece) {
          current?.send(piece);
          return current !== null;
        },
        close() {
          connections.delete(secret);
          current?.terminate();
        },
      };
    },
  };
};
