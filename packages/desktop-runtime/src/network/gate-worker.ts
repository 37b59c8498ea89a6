import { createServer } from "node:http";
import type { AddressInfo } from "node:net";
import { pipeline } from "node:stream";
import { parentPort, workerData } from "node:worker_threads";
import { PAGE_ORIGIN } from "../browser/address";

/**
 * The one door between the browser and the network. It has a thread of its own, so that it opens before the
 * application has loaded and goes on while the application is busy.
 */
const admitted = new Set<string>();
parentPort?.on("message", (place: string) => admitted.add(place));

/** The pages come another way; here only the browser's first address asks for them. */
const PAGES = `${new URL(PAGE_ORIGIN).host}:443`;

const refuse = "HTTP/1.1 403 Forbidden\r\ncontent-length: 0\r\n\r\n";

const server = createServer((_request, response) => void response.writeHead(403).end());
server.on("connect", async ({ url: place = "" }, inside, early) => {
  inside.on("error", () => {});
  // An answer, even a refusal, would put a page of the browser's own where the application's is about to be.
  if (place === PAGES) return;
  if (!admitted.has(place)) return void inside.end(refuse);
  try {
    // Read when it is needed: the browser's start waits for this script.
    const { openConnection } = await import("./way-out");
    const outside = await openConnection(place);
    inside.write("HTTP/1.1 200 OK\r\n\r\n");
    outside.write(early);
    pipeline(inside, outside, inside, () => {});
  } catch {
    inside.end("HTTP/1.1 502 Bad Gateway\r\ncontent-length: 0\r\n\r\n");
  }
});
const { port, lastPort }: { port: Int32Array; lastPort: number } = workerData;
server.on("listening", () => {
  Atomics.store(port, 0, (server.address() as AddressInfo).port);
  Atomics.notify(port, 0);
});
// Somebody else has the port by now.
server.once("error", () => server.listen(0, "127.0.0.1"));
server.listen(lastPort, "127.0.0.1");
