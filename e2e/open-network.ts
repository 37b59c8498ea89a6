import { once } from "node:events";
import { type AddressInfo, connect, createServer, type Socket } from "node:net";

/** The way to the service. While it is lost nothing arrives, and neither end is told. */
export const openNetwork = async (service: string) => {
  const open = new Set<Socket>();
  let isLost = false;
  const network = createServer((near) => {
    const far = connect(Number(new URL(service).port), "127.0.0.1");
    for (const [from, to] of [
      [near, far],
      [far, near],
    ] as const) {
      open.add(from);
      from.on("data", (bytes) => to.write(bytes));
      from.on("error", () => {});
      from.on("close", () => {
        open.delete(from);
        to.destroy();
      });
      if (isLost) from.pause();
    }
  }).listen(0, "127.0.0.1");
  await once(network, "listening");
  return {
    address: `127.0.0.1:${(network.address() as AddressInfo).port}`,
    lose() {
      isLost = true;
      for (const socket of open) socket.pause();
    },
    /** What was on its way arrives late. */
    comeBack() {
      isLost = false;
      for (const socket of open) socket.resume();
    },
    close() {
      for (const socket of open) socket.destroy();
      network.close();
    },
  };
};
