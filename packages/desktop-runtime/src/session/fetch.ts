import type { IncomingMessage } from "node:http";
import { Readable } from "node:stream";
import { ClientRequest, type RequestContext } from "./client-request";
import { headerPairs } from "./headers";

const WITHOUT_BODY = [204, 205, 304];

/** `fetch` with a partition's cookies and hooks. The body streams. */
export const createFetch =
  (context: RequestContext) =>
  async (input: string | URL | Request, init?: RequestInit): Promise<Response> => {
    const request = new Request(input, init);
    const body = request.body ? Buffer.from(await request.arrayBuffer()) : undefined;
    request.signal.throwIfAborted();

    return new Promise((resolve, reject) => {
      const outgoing = new ClientRequest(context, {
        url: request.url,
        method: request.method,
        headers: Object.fromEntries(request.headers),
        credentials: request.credentials === "omit" ? "omit" : "include",
        redirect: request.redirect,
      });
      const abort = () => {
        reject(request.signal.reason);
        outgoing.abort();
      };
      request.signal.addEventListener("abort", abort, { once: true });
      outgoing.on("close", () => request.signal.removeEventListener("abort", abort));
      outgoing.on("error", (cause) => reject(new TypeError("fetch failed", { cause })));
      outgoing.on("redirect", (status, _method, location) =>
        resolve(new Response(null, { status, headers: { location } })),
      );
      outgoing.on("response", (message: IncomingMessage) => {
        const status = message.statusCode ?? 0;
        const headers = new Headers(headerPairs(message.rawHeaders));
        const empty = WITHOUT_BODY.includes(status) || request.method === "HEAD";
        if (empty) message.resume();
        resolve(
          new Response(empty ? null : (Readable.toWeb(message) as ReadableStream), { status, headers }),
        );
      });
      outgoing.end(body);
    });
  };
