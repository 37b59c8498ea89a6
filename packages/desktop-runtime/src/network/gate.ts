import { join } from "node:path";
import { Worker } from "node:worker_threads";

const OPEN_DEADLINE_MS = 10_000;

const PORTS: Readonly<Record<string, string>> = {
  "ws:": "80",
  "http:": "80",
  "wss:": "443",
  "https:": "443",
};

export interface Gate {
  /** Begins to open, which takes a moment. */
  open(): void;
  /** The browser's proxy for everything. Waits until the gate is open: nobody else may stand there. */
  address(): string;
  /** Where it will be, unless somebody else has the port by now; null before the first start */
  readonly expected: string | null;
  /** From now on the browser may connect to this origin. */
  admit(origin: string): void;
}

const addressOf = (port = 0) => `http://127.0.0.1:${port}`;

/** "host:port", as the browser asks for it; null for what names no single place. */
const placeOf = (origin: string): string | null => {
  if (!URL.canParse(origin)) return null;
  const { protocol, hostname, port } = new URL(origin);
  const number = port || PORTS[protocol];
  return number && hostname ? `${hostname}:${number}` : null;
};

/**
 * A page's policy does not cover all that a browser connects for: links opened in another window, connections made
 * in advance, calls. So the browser reaches the network through this gate alone, which lets nothing out that was not
 * admitted by name.
 */
export const createGate = (lastPort: number): Gate => {
  const port = new Int32Array(new SharedArrayBuffer(4));
  let worker: Worker | null = null;
  const opened = (): Worker => {
    if (worker) return worker;
    worker = new Worker(join(__dirname, "gate-worker.js"), { workerData: { port, lastPort } });
    worker.unref();
    return worker;
  };
  return {
    expected: lastPort ? addressOf(lastPort) : null,
    open: () => void opened(),
    address() {
      opened();
      if (Atomics.wait(port, 0, 0, OPEN_DEADLINE_MS) === "timed-out")
        throw new Error("The browser's way to the network does not open.");
      return addressOf(port[0]);
    },
    admit(origin) {
      const place = placeOf(origin);
      if (place) opened().postMessage(place);
    },
  };
};
