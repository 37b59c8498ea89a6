import { createSocket } from "node:dgram";
import { once } from "node:events";
import { mkdtempSync, rmSync } from "node:fs";
import { createServer as createHttpServer } from "node:http";
import { createServer, type Server } from "node:net";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { setTimeout as sleep } from "node:timers/promises";
import { afterAll, beforeAll, expect, test, vi } from "vitest";
import { WebSocketServer } from "ws";
import { lastPort, rememberPort } from "../launch/last-port";
import { startElectron, type TestPage } from "../testing/start-electron";

let runtime: Awaited<ReturnType<typeof startElectron>>;
let page: TestPage;
const admitted = new WebSocketServer({ host: "127.0.0.1", port: 0 });
const foreign: Server = createServer((socket) => {
  reached.push("tcp");
  socket.on("error", () => {});
});
const foreignCalls = createSocket("udp4", () => reached.push("udp"));
const reached: string[] = [];
const portOf = (server: { address(): unknown }) => (server.address() as { port: number }).port;

/** Where the gate stood the last time */
const taken = createServer();
const userData = mkdtempSync(join(tmpdir(), "taken-"));

/** Names that only a company's proxy knows. */
const asked: unknown[] = [];
const companyProxy = createHttpServer().on("connect", ({ url }, socket) => {
  asked.push(url);
  socket.end("HTTP/1.1 403 Forbidden\r\n\r\n");
});

beforeAll(async () => {
  companyProxy.listen(0, "127.0.0.1");
  await once(companyProxy, "listening");
  vi.stubEnv("HTTPS_PROXY", `http://127.0.0.1:${portOf(companyProxy)}`);
  foreign.listen(0, "127.0.0.1");
  foreignCalls.bind(0, "127.0.0.1");
  taken.listen(0, "127.0.0.1");
  await Promise.all([foreign, foreignCalls, taken].map((server) => once(server, "listening")));
  rememberPort(userData, `http://127.0.0.1:${portOf(taken)}`);
  runtime = await startElectron("--headless", `--user-data-dir=${userData}`);
  runtime.session.protocol.unhandle("rurove");
  runtime.session.protocol.handle("rurove", () => {
    const policy = `default-src 'none'; connect-src ws://127.0.0.1:${portOf(admitted)} wss://speech.test`;
    return new Response("<!doctype html><title>page</title>", {
      headers: { "content-type": "text/html", "content-security-policy": policy },
    });
  });
  page = await runtime.open();
});
afterAll(async () => {
  await runtime.end();
  vi.unstubAllEnvs();
  for (const server of [admitted, foreign, foreignCalls, companyProxy, taken]) server.close();
  rmSync(userData, { recursive: true, force: true, maxRetries: 10 });
});

test("who has taken its port meanwhile doesn't get the browser", () => {
  expect([0, portOf(taken)]).not.toContain(lastPort(userData));
});

test("a page reaches what its policy names", async () => {
  admitted.on("connection", (socket) => socket.on("message", (text) => socket.send(`heard ${text}`)));
  const heard = await page.run(`new Promise((resolve, reject) => {
    const socket = new WebSocket("ws://127.0.0.1:${portOf(admitted)}");
    socket.onopen = () => socket.send("hello");
    socket.onmessage = ({ data }) => resolve(data);
    socket.onerror = () => reject(new Error("refused"));
  })`);
  expect(heard).toBe("heard hello");
});

test("the way there leads through a company's proxy", async () => {
  await page.run(
    `new Promise((resolve) => { new WebSocket("wss://speech.test").onclose = () => resolve(0) })`,
  );
  expect(asked).toEqual(["speech.test:443"]);
});

test("nothing else, by whatever way", async () => {
  page.window.webContents.on("will-navigate", (event) => event.preventDefault());
  const address = `http://127.0.0.1:${portOf(foreign)}/`;
  await page.run(`{
    const add = (name, members) => document.documentElement.append(Object.assign(document.createElement(name), members));
    add("link", { rel: "preconnect", href: "${address}" });
    add("link", { rel: "prefetch", href: "${address}" });
    add("a", { href: "${address}", id: "link", textContent: "link" });
    for (const init of [{ ctrlKey: true }, { shiftKey: true }, {}])
      document.querySelector("#link").dispatchEvent(new MouseEvent("click", { ...init, bubbles: true, cancelable: true }));
    open("${address}");
    open("https://elsewhere.test/");
    const calls = new RTCPeerConnection({ iceServers: [
      { urls: "stun:127.0.0.1:${portOf(foreignCalls)}" },
      { urls: "turn:127.0.0.1:${portOf(foreign)}?transport=tcp", username: "a", credential: "b" },
    ] });
    calls.createDataChannel("data");
    calls.createOffer().then((offer) => calls.setLocalDescription(offer));
  }`);
  for (let attempt = 0; attempt < 5; attempt += 1) await page.run(`open("${address}"), 0`);
  await sleep(1000);
  expect(reached).toEqual([]);
  expect(asked).toHaveLength(1);
});
