import type { ServerType } from "@hono/node-server";
import { WebSocketServer } from "ws";
import type { Resource } from "../service";

/** Hands WebSocket connections to the resource that owns the path. */
export function openSockets(server: ServerType, resources: Resource[]) {
  const sockets = new WebSocketServer({ noServer: true });
  server.on("upgrade", async (request, connection, head) => {
    const path = request.url?.split("?")[0];
    const owner = resources.find(({ socket }) => socket?.path === path)?.socket;
    connection.on("error", () => connection.destroy());
    if (!(await owner?.accepts())) return connection.destroy();
    sockets.handleUpgrade(request, connection, head, (socket) => {
      socket.on("error", () => socket.terminate());
      owner?.connect(socket);
    });
  });
  return {
    close() {
      for (const socket of sockets.clients) socket.terminate();
    },
  };
}
