import { once } from "node:events";
import { createServer } from "node:net";

/** Below those that the system hands out by itself: one of these could be somebody else's a moment later. */
const FIRST = 10_000;
const COUNT = 20_000;

export const freePort = async (): Promise<number> => {
  for (;;) {
    const port = FIRST + Math.floor(Math.random() * COUNT);
    const server = createServer().listen(port, "127.0.0.1");
    try {
      await once(server, "listening");
    } catch {
      continue;
    }
    server.close();
    await once(server, "close");
    return port;
  }
};
