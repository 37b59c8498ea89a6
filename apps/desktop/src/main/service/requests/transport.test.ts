import type { IncomingMessage, RequestListener } from "node:http";
import { buffer } from "node:stream/consumers";
import { expect, test, vi } from "vitest";
import { session } from "../../../testing/partitions";
import { serve } from "../../../testing/serve";
import { partitionRequest } from "../partition/partition-request";
import { createLocalTransport, type OutgoingRequest } from "./transport";

vi.mock("electron", () => import("../../../testing/partitions"));

const connect = async (answer: RequestListener) => {
  const origin = await serve(answer);
  const transport = createLocalTransport(origin, partitionRequest(session.fromPartition(origin)));
  const never = new AbortController().signal;
  return {
    origin,
    send: (path: string, rest: Partial<OutgoingRequest> = {}, signal = never) =>
      transport.send(
        {
          id: "request-1",
          epoch: "boot.1",
          method: "GET",
          path,
          headers: {},
          body: null,
          files: [],
          ...rest,
        },
        signal,
      ),
  };
};

test("passes on what the page may know of an answer, refusals included", async () => {
  let received: IncomingMessage | undefined;
  const { send } = await connect((request, response) => {
    received = request;
    response.writeHead(409, {
      "Content-Type": "application/json",
      Date: "Sat, 02 Jan 2027 09:00:00 GMT",
      ETag: ["a"],
      "Set-Cookie": "a=b",
      "X-Power": "1",
    });
    response.end("{}");
  });
  const { body, ...answer } = await send("/api/v1/search?q=a+b", { headers: { "x-audio-epoch": "1" } });
  expect(answer).toEqual({
    status: 409,
    headers: [
      ["content-type", "application/json"],
      ["date", "Sat, 02 Jan 2027 09:00:00 GMT"],
      ["etag", "a"],
    ],
  });
  expect(Buffer.from(body ?? []).toString()).toBe("{}");
  expect(received?.url).toBe("/api/v1/search?q=a+b");
  expect(received?.headers).toMatchObject({ accept: "application/json, */*;q=0.1", "x-audio-epoch": "1" });
});

test("sends a form as the service reads it", async () => {
  let form: FormData | undefined;
  const { send } = await connect(async (request, response) => {
    const body = await buffer(request);
    const headers = { "content-type": request.headers["content-type"] ?? "" };
    form = await new Response(new Uint8Array(body), { headers }).formData();
    response.end();
  });
  const bytes = new Uint8Array([0, 13, 10, 255]);
  const parts = [
    { name: "title", value: "定例会\r\n第8回" },
    { name: "file", filename: "音声 1.mp3", type: "audio/mpeg", size: 4 },
  ];
  const files = [[bytes.subarray(0, 1), bytes.subarray(1)]];
  await send("/api/v1/sessions/upload-audio", { method: "POST", body: { kind: "form", parts }, files });
  expect(form?.get("title")).toBe("定例会\r\n第8回");
  const file = form?.get("file") as File;
  expect([file.name, file.type]).toEqual(["音声 1.mp3", "audio/mpeg"]);
  expect(new Uint8Array(await file.arrayBuffer())).toEqual(bytes);
});

test.each([
  ["up to three times within the service", "/api/v1/projects/3", 200],
  ["a fourth time", "/api/v1/projects/4", "unsafe_target"],
  ["to another place of the web application", "/ja/login", "unsafe_target"],
  ["to what the page may not ask for", "/api/v1/auth/login", "unsafe_target"],
  ["to another origin", "http://localhost:1/api/v1/projects", "unsafe_target"],
])("follows a redirect %s: %s gives %s", async (_, target, outcome) => {
  const { send } = await connect((request, response) => {
    const left = Number(request.url?.match(/\/projects\/(\d)$/)?.[1] ?? 0);
    const location = request.url === "/api/v1/sessions" ? target : `/api/v1/projects/${left - 1}`;
    if (request.url === "/api/v1/sessions" || left > 1) response.writeHead(307, { location });
    response.end();
  });
  const answer = send("/api/v1/sessions").then(({ status }) => status);
  await (typeof outcome === "number"
    ? expect(answer).resolves.toBe(outcome)
    : expect(answer).rejects.toMatchObject({ code: outcome }));
});

test("refuses an answer that is too large, and ends one that nobody waits for", async () => {
  const stop = new AbortController();
  const closed = vi.fn();
  const { send } = await connect((request, response) => {
    if (request.url === "/api/v1/sessions") return response.end(Buffer.alloc(32 * 1024 * 1024 + 1));
    request.once("close", closed);
    response.write("x");
    stop.abort();
  });
  await expect(send("/api/v1/sessions")).rejects.toMatchObject({ code: "response_too_large" });
  const answer = send("/api/v1/projects", {}, stop.signal);
  await expect(answer).rejects.toMatchObject({ code: "operation_cancelled" });
  await expect.poll(() => closed.mock.calls.length).toBe(1);
});
