/** Where somebody neither admits nor refuses the connection. */
const OPEN_DEADLINE_MS = 5000;

/** The page's connection for large byte arrays. */
export interface ByteSocket {
  /** Settles once it is open, or once it is certain that it never will be. */
  ready(): Promise<unknown>;
  /** False when there is no connection. */
  deliver(piece: Uint8Array<ArrayBuffer>): boolean;
}

/**
 * Opened only when the first large array needs it; most documents never do. It is tried once for each document:
 * whatever has refused or cut it would do so again.
 */
export const createByteSocket = (
  address: string,
  { accept, lost }: { accept(piece: ArrayBuffer): void; lost(): void },
): ByteSocket => {
  let socket: WebSocket | null = null;

  const open = () =>
    new Promise<void>((resolve) => {
      const opening = new WebSocket(address);
      opening.binaryType = "arraybuffer";
      opening.addEventListener("message", ({ data }) => accept(data));
      opening.addEventListener("open", () => {
        socket = opening;
        resolve();
      });
      // All that is heard when the page's policy refuses it.
      opening.addEventListener("error", () => resolve());
      opening.addEventListener("close", () => {
        if (!socket) return;
        socket = null;
        lost();
      });
      setTimeout(() => {
        if (!socket) opening.close();
        resolve();
      }, OPEN_DEADLINE_MS);
    }).catch(() => {});
  let ready: Promise<void> | null = null;

  return {
    ready() {
      ready ??= open();
      return ready;
    },
    deliver(piece) {
      socket?.send(piece);
      return socket !== null;
    },
  };
};
