import type { ApiFetch } from "@rurove/api-client/create-client";
import type { ClientRequest } from "electron";
import { isWithoutBody, readBody, responseHeaders } from "../../responses";
import type { Target } from "./partition-request";

const MAX_BODY_BYTES = 4 * 1024 * 1024;

export class UnexpectedRedirect extends Error {
  constructor() {
    super("Unexpected redirect");
    this.name = "UnexpectedRedirect";
  }
}

const abortFailure = ({ reason }: AbortSignal): Error =>
  reason instanceof Error ? reason : new DOMException("The operation was aborted.", "AbortError");

/**
 * `fetch` as the shell signs in with it: the partition's cookies, small bodies, and never a redirect followed.
 * With `redirect: "manual"` a redirect is the answer, otherwise it is a failure.
 */
export const partitionFetch =
  (request: (target: Target) => ClientRequest): ApiFetch =>
  (url, { method = "GET", headers, body, signal, redirect }) =>
    new Promise((resolve, reject) => {
      if (signal?.aborted) return reject(abortFailure(signal));
      const outgoing = request({ method, url });
      const stop = (failure: Error) => {
        reject(failure);
        outgoing.abort();
      };
      const abort = () => signal && stop(abortFailure(signal));
      signal?.addEventListener("abort", abort, { once: true });
      outgoing.on("close", () => signal?.removeEventListener("abort", abort));

      outgoing.on("redirect", (status, _method, location) => {
        if (redirect === "manual") resolve(new Response(null, { status, headers: { location } }));
        stop(new UnexpectedRedirect());
      });
      outgoing.on("error", () => reject(new Error("fetch failed")));
      outgoing.on("response", (response) => {
        const arrive = (body: Buffer<ArrayBuffer>) => {
          const status = response.statusCode;
          // The ticket is the partition's business.
          const headers = responseHeaders(response).filter(([name]) => name !== "set-cookie");
          resolve(new Response(isWithoutBody(status) ? null : body, { status, headers }));
        };
        readBody(response, MAX_BODY_BYTES).then(arrive).catch(stop);
      });

      for (const [name, value] of new Headers(headers)) outgoing.setHeader(name, value);
      if (typeof body === "string") outgoing.write(body);
      outgoing.end();
    });

/** Cuts every request when `signal` fires or after the time given, in place of whatever bound it had. */
export const boundFetch =
  (base: ApiFetch, signal: AbortSignal, timeoutMs = 15_000): ApiFetch =>
  async (url, init) => {
    const bound = new AbortController();
    const abort = () => bound.abort(signal.reason);
    const timer = setTimeout(() => bound.abort(new DOMException("Too late", "TimeoutError")), timeoutMs);
    signal.addEventListener("abort", abort, { once: true });
    if (signal.aborted) abort();
    try {
      return await base(url, { ...init, signal: bound.signal });
    } finally {
      clearTimeout(timer);
      signal.removeEventListener("abort", abort);
    }
  };
