import { randomBytes } from "node:crypto";
import { once } from "node:events";
import type { AddressInfo } from "node:net";
import { type WebSocket, WebSocketServer } from "ws";
import { PAGE_ORIGIN } from "../browser/address";
import { createFreight, type Freight } from "../page/freight";

/** One page's connection for large byte arrays. */
export interface Berth extends Freight {
  /** Known to the page's bridge world alone. */
  readonly address: string;
  /** The page has gone. */
  close(): void;
}

export interface FreightHarbour {
  /** What a bridge world's policy has to admit. */
  readonly origin: string;
  open(): Berth;
}

/** Takes the connections by which pages exchange large byte arrays with the application. */
export const openFreightHarbour = async (): Promise<FreightHarbour> => {
  const berths = new Map<string, (socket: WebSocket) => void>();
  const server = new WebSocketServer({ host: "127.0.0.1", port: 0, perMessageDeflate: false });
  await once(server, "listening");
  const origin = `ws://127.0.0.1:${(server.address() as AddressInfo).port}`;

  server.on("connection", (socket, { url = "", headers }) => {
    const moor = berths.get(url.slice(1));
    if (moor && headers.origin === PAGE_ORIGIN) moor(socket);
    else socket.terminate();
  });

  return {
    origin,
    open() {
      const secret = randomBytes(32).toString("hex");
      let current: WebSocket | null = null;
      let waiting: Uint8Array[] = [];
      const freight = createFreight((piece) => {
        if (current) current.send(piece);
        else waiting.push(piece);
      });
      berths.set(secret, (socket) => {
        current = socket;
        socket.binaryType = "arraybuffer";
        socket.on("message", (piece: ArrayBuffer) => freight.accept(piece));
        socket.on("error", () => {});
        socket.on("close", () => {
          // A new document has a connection of its own by now.
          if (current !== socket) return;
          current = null;
          freight.cancel();
        });
        for (const piece of waiting) socket.send(piece);
        waiting = [];
      });
      return {
        ...freight,
        address: `${origin}/${secret}`,
        close() {
          berths.delete(secret);
          current?.terminate();
        },
      };
    },
  };
};
