import { createServer, type IncomingMessage, type RequestListener } from "node:http";
import { type AddressInfo, createServer as createTcpServer, type Server } from "node:net";
import { afterEach, expect, test } from "vitest";
import { ClientRequest } from "./client-request";
import { Cookies } from "./cookies";
import { createFetch } from "./fetch";
import { createRequestHooks } from "./web-request";

let server: Server;
const listen = async (next: Server) => {
  server = next;
  await new Promise<void>((resolve) => server.listen(0, "127.0.0.1", resolve));
  return `http://127.0.0.1:${(server.address() as AddressInfo).port}`;
};
const serve = (answer: RequestListener) => listen(createServer(answer));
afterEach(() => server.close());

const partition = () => ({ cookies: new Cookies(null), hooks: createRequestHooks(), userAgent: "test" });

test("a response is held by the hook, and its cookies land as the hook left them", async () => {
  const origin = await serve((_request, response) => {
    response.setHeader("set-cookie", ["kept=1; Path=/", "dropped=1; Path=/"]);
    response.end("body");
  });
  const context = partition();
  const { cookies, hooks } = context;
  let release = () => {};
  const held = new Promise<void>((resolve) => {
    hooks.shell.onHeadersReceived((details, answer) => {
      release = () =>
        answer({ responseHeaders: { ...details.responseHeaders, "set-cookie": ["kept=1; Path=/"] } });
      resolve();
    });
  });

  let arrived = false;
  const response = createFetch(context)(origin).finally(() => {
    arrived = true;
  });
  await held;
  await new Promise((resolve) => setTimeout(resolve, 20));
  expect(arrived).toBe(false);
  expect(await cookies.get({})).toEqual([]);

  release();
  expect(await (await response).text()).toBe("body");
  expect((await cookies.get({ url: origin })).map(({ name }) => name)).toEqual(["kept"]);
});

test("every event of a request reaches the hooks under one id, a refused one never leaves", async () => {
  let requests = 0;
  const origin = await serve((request, response) => {
    requests += 1;
    if (request.url === "/old") response.writeHead(302, { location: "/new" });
    response.end();
  });
  const context = partition();
  const { hooks } = context;
  const seen: string[] = [];
  const note = (event: string) => (details: { id: number; url: string }) =>
    seen.push(`${details.id} ${event} ${new URL(details.url).pathname}`);
  hooks.shell.onBeforeRequest({ urls: ["*/refused"] }, (_details, answer) => answer({ cancel: true }));
  hooks.shell.onBeforeRedirect(note("redirected"));
  hooks.shell.onCompleted(note("completed"));
  hooks.shell.onErrorOccurred(note("failed"));
  const fetch = createFetch(context);

  await (await fetch(`${origin}/old`)).text();
  await expect(fetch(`${origin}/refused`)).rejects.toThrow("fetch failed");
  expect(seen).toEqual(["1 redirected /old", "1 completed /new", "2 failed /refused"]);
  expect(requests).toBe(2);
});

test.each(["POST", "DELETE"])("%s takes its body along", async (method) => {
  const origin = await serve((request, response) => request.pipe(response));
  const response = await createFetch(partition())(origin, { method, body: "議事録" });
  expect(await response.text()).toBe("議事録");
});

test("a manual redirect goes on only when it is followed at once", async () => {
  const origin = await serve((request, response) => {
    if (request.url !== "/end") response.writeHead(303, { location: "/end" });
    response.end(request.method);
  });
  const outcome = (follow: boolean) =>
    new Promise<string>((resolve) => {
      const request = new ClientRequest(partition(), { url: origin, method: "POST", redirect: "manual" });
      request.on("redirect", () => follow && request.followRedirect());
      request.on("response", (message: IncomingMessage) => message.on("data", (data) => resolve(`${data}`)));
      request.on("error", (error: Error) => resolve(error.message));
      request.end("body");
    });
  expect(await outcome(true)).toBe("GET");
  expect(await outcome(false)).toBe("Redirect was cancelled");
});

test("an abort ends a running response and is reported as a failure", async () => {
  const origin = await serve((_request, response) => {
    response.write("first");
  });
  const context = partition();
  const { hooks } = context;
  const failed = new Promise((resolve) => hooks.shell.onErrorOccurred(resolve));
  const stop = new AbortController();
  const response = await createFetch(context)(origin, { signal: stop.signal });
  stop.abort();
  await expect(response.text()).rejects.toThrow();
  await failed;
});

test("a question on an idle connection that the server gave up is asked again", async () => {
  const answer = "HTTP/1.1 200 OK\r\ncontent-length: 2\r\n\r\nok";
  const onceOnly = createTcpServer((socket) => {
    socket.once("data", () => {
      socket.write(answer);
      socket.once("data", () => socket.resetAndDestroy());
    });
  });
  const origin = await listen(onceOnly);
  const fetch = createFetch(partition());
  for (const _ of ["one", "two"]) expect(await (await fetch(origin)).text()).toBe("ok");
});

test("what may have been done already is not asked for again when the answer is lost", async () => {
  let orders = 0;
  const forgetful = createTcpServer((socket) => {
    socket.on("data", (data) => {
      if (`${data}`.startsWith("GET")) return socket.write("HTTP/1.1 200 OK\r\ncontent-length: 2\r\n\r\nok");
      orders += 1;
      return socket.resetAndDestroy();
    });
  });
  const origin = await listen(forgetful);
  const fetch = createFetch(partition());
  await (await fetch(origin)).text();
  await expect(fetch(origin, { method: "POST" })).rejects.toThrow("fetch failed");
  expect(orders).toBe(1);
});
