import type { LocalApiFailureCode, LocalApiResponse } from "@rurove/desktop-contract/local-api";
import type { ClientRequest, IncomingMessage } from "electron";
import { BodyTooLarge, isWithoutBody, readBody, responseHeaders } from "../../responses";
import type { Target } from "../partition/partition-request";
import { canonicalPath, ruleFor } from "./allowlist";
import { encodeBody, type FileBytes } from "./request-body";
import type { ValidatedLocalRequest } from "./validate-request";

const REQUEST_DEADLINE_MS = 5 * 60_000;
const UPLOAD_DEADLINE_MS = 20 * 60_000;
const MAX_REDIRECTS = 3;
const MAX_RESPONSE_BYTES = 32 * 1024 * 1024;

const ACCEPT = "application/json, */*;q=0.1";
/** All that a page learns from the headers of an answer. */
const FORWARDED = [
  "content-type",
  "content-disposition",
  "date",
  "retry-after",
  "etag",
  "last-modified",
  "x-request-id",
];

export class LocalTransportError extends Error {
  constructor(readonly code: LocalApiFailureCode) {
    super(code);
    this.name = "LocalTransportError";
  }
}

export interface OutgoingRequest extends ValidatedLocalRequest {
  /** Those of its form, in their order. */
  readonly files: readonly FileBytes[];
}

export interface LocalTransport {
  /** Resolves to whatever the service answers, refusals included; rejects only with a `LocalTransportError`. */
  send(request: OutgoingRequest, signal: AbortSignal, onRedirect?: () => void): Promise<LocalApiResponse>;
}

export const createLocalTransport = (
  apiOrigin: string,
  request: (target: Target) => ClientRequest,
): LocalTransport => {
  /** A redirect may lead only to where the page could have gone by itself. */
  const admits = (method: string, target: string): boolean => {
    const path = target.startsWith(`${apiOrigin}/`) ? canonicalPath(target.slice(apiOrigin.length)) : null;
    return path !== null && ruleFor(method.toUpperCase(), path.pathname) !== null;
  };

  return {
    send: ({ method, path, headers, body, files }, signal, onRedirect) =>
      new Promise((resolve, reject) => {
        let outgoing: ClientRequest | undefined;
        const settle = () => {
          clearTimeout(deadline);
          signal.removeEventListener("abort", cancel);
        };
        const fail = (code: LocalApiFailureCode) => {
          settle();
          reject(new LocalTransportError(code));
          outgoing?.abort();
        };
        const cancel = () => fail("operation_cancelled");
        const deadline = setTimeout(
          fail,
          body?.kind === "form" ? UPLOAD_DEADLINE_MS : REQUEST_DEADLINE_MS,
          "operation_timeout",
        );
        if (signal.aborted) return cancel();
        signal.addEventListener("abort", cancel, { once: true });

        const receive = (response: IncomingMessage) => {
          const arrive = (body: Buffer) => {
            const status = response.statusCode;
            if (status < 200 || status > 599) return fail("internal_error");
            settle();
            resolve({
              status,
              headers: responseHeaders(response).filter(([name]) => FORWARDED.includes(name)),
              body: isWithoutBody(status) ? null : body,
            });
          };
          readBody(response, MAX_RESPONSE_BYTES).then(arrive, (error) =>
            fail(error instanceof BodyTooLarge ? "response_too_large" : "transport_unavailable"),
          );
        };

        try {
          const encoded = encodeBody(body, files);
          outgoing = request({ method, url: `${apiOrigin}${path}` });
          if (encoded) outgoing.setHeader("content-type", encoded.contentType);
          outgoing.setHeader("accept", ACCEPT);
          for (const [name, value] of Object.entries(headers)) outgoing.setHeader(name, value);

          let redirects = 0;
          outgoing.on("redirect", (_status, nextMethod, target) => {
            redirects += 1;
            if (redirects > MAX_REDIRECTS || !admits(nextMethod, target)) return fail("unsafe_target");
            onRedirect?.();
            outgoing?.followRedirect();
          });
          outgoing.on("response", receive);
          outgoing.on("error", () => fail("transport_unavailable"));
          for (const chunk of encoded?.chunks ?? []) outgoing.write(chunk);
          outgoing.end();
        } catch {
          fail("transport_unavailable");
        }
      }),
  };
};
