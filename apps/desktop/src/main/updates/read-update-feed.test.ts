import { once } from "node:events";
import { createServer, type Server } from "node:http";
import type { AddressInfo } from "node:net";
import { afterAll, beforeAll, expect, test, vi } from "vitest";
import { readUpdateFeed, UPDATE_FEED_MAX_BYTES } from "./read-update-feed";

vi.mock("electron", () => ({ net: { fetch } }));

const text = (length: number) => JSON.stringify("x".repeat(length - 2));

let server: Server;
let origin: string;
beforeAll(async () => {
  server = createServer(({ url }, response) => {
    if (url === "/moved") response.writeHead(302, { location: "/good" });
    if (url === "/missing") response.writeHead(404);
    const bodies: Record<string, string> = {
      "/largest": text(UPDATE_FEED_MAX_BYTES),
      "/too-large": text(UPDATE_FEED_MAX_BYTES + 1),
      "/malformed": "{version",
    };
    response.end(bodies[url ?? ""] ?? '{"version":"1.2.3"}');
  }).listen(0, "127.0.0.1");
  await once(server, "listening");
  origin = `http://127.0.0.1:${(server.address() as AddressInfo).port}`;
});
afterAll(() => void server.close());

const read = (path: string) => readUpdateFeed(origin + path, new AbortController().signal);

test("a small document is read", async () => {
  expect(await read("/good")).toEqual({ version: "1.2.3" });
  expect(await read("/largest")).toHaveLength(UPDATE_FEED_MAX_BYTES - 2);
});

test.each(["/moved", "/missing", "/too-large", "/malformed"])("%s is a failure", async (path) => {
  await expect(read(path)).rejects.toThrow();
});
