import { createServer } from "node:http";
import type { AddressInfo } from "node:net";
import { pipeline } from "node:stream";
import { parentPort, workerData } from "node:worker_threads";
import { openConnection } from "./way-out";

/**
 * The one door between the browser and the network. It has a thread of its own, so that it opens before the
 * application has loaded and goes on while the application is busy.
 */
const admitted = new Set<string>();
parentPort?.on("message", (place: string) => admitted.add(place));

const refuse = "HTTP/1.1 403 Forbidden\r\ncontent-length: 0\r\n\r\n";

const server = createServer((_request, response) => void response.writeHead(403).end());
server.on("connect", async ({ url: place = "" }, inside, early) => {
  inside.on("error", () => {});
  if (!admitted.has(place)) return void inside.end(refuse);
  try {
    const outside = await openConnection(place);
    inside.write("HTTP/1.1 200 OK\r\n\r\n");
    outside.write(early);
    pipeline(inside, outside, inside, () => {});
  } catch {
    inside.end("HTTP/1.1 502 Bad Gateway\r\ncontent-length: 0\r\n\r\n");
  }
});
server.listen(0, "127.0.0.1", () => {
  const port: Int32Array = workerData;
  Atomics.store(port, 0, (server.address() as AddressInfo).port);
  Atomics.notify(port, 0);
});
