import { EventEmitter } from "node:events";
import * as http from "node:http";
import * as https from "node:https";
import type * as Electron from "electron";
import { agentFor, isRepeatable } from "../network/agents";
import type { Cookies } from "./cookies";
import { type HeaderMap, headerMap, replaceHeaders, valuesOf } from "./headers";
import type { RequestHooks } from "./web-request";

/** What a partition lends to the requests made on it. */
export interface RequestContext {
  /** Servers turn away requests that name nobody. */
  readonly userAgent: string;
  readonly cookies: Cookies;
  readonly hooks: RequestHooks;
}

type RequestDetails = Omit<Electron.OnHeadersReceivedListenerDetails, "statusCode" | "statusLine">;

const MAX_REDIRECTS = 20;
const REDIRECTS = [301, 302, 303, 307, 308];

interface Outgoing {
  readonly url: string;
  readonly method: string;
  /** In the pieces that it was written in: a long one is never there twice. */
  readonly body: readonly Buffer[] | null;
}

const send = ({ url, method, body }: Outgoing, headers: http.OutgoingHttpHeaders, signal: AbortSignal) =>
  new Promise<http.IncomingMessage>((resolve, reject) => {
    const secure = url.startsWith("https:");
    let answered = false;
    // Node leaves the length out for methods that seldom have a body, and the server then sees none.
    const length = body?.reduce((sum, { byteLength }) => sum + byteLength, 0);
    const framed = length === undefined ? headers : { ...headers, "content-length": length };
    const options = { method, headers: framed, signal, agent: agentFor(url, method) };
    const request = (secure ? https : http).request(url, options, (message) => {
      answered = true;
      resolve(message);
    });
    request.on("error", (error: NodeJS.ErrnoException) => {
      // The server may have closed an idle connection just as it was used again. Or it has done what was asked, and
      // only the answer was lost: nothing is repeated that could then be done twice.
      const lost = !answered && request.reusedSocket && error.code === "ECONNRESET";
      const retry = lost && isRepeatable(method);
      if (retry) resolve(send({ url, method, body }, headers, signal));
      else reject(error);
    });
    for (const chunk of body ?? []) request.write(chunk);
    request.end();
  });

const redirection = (from: Outgoing, status: number, location: string): Outgoing => {
  const becomesGet = (status === 303 && from.method !== "HEAD") || (status < 303 && from.method === "POST");
  return {
    url: new URL(location, from.url).href,
    ...(becomesGet ? { method: "GET", body: null } : { method: from.method, body: from.body }),
  };
};

/** One request of the shell on a partition. Its body is gathered before anything is sent. */
export class ClientRequest
  extends EventEmitter
  implements Pick<Electron.ClientRequest, "setHeader" | "write" | "abort" | "followRedirect">
{
  readonly #context: RequestContext;
  readonly #options: Electron.ClientRequestConstructorOptions;
  readonly #headers = new Map<string, string | string[]>();
  readonly #chunks: Buffer[] = [];
  readonly #stop = new AbortController();
  #closed = false;
  #followed = false;

  constructor(context: RequestContext, options: Electron.ClientRequestConstructorOptions) {
    super();
    this.#context = context;
    this.#options = options;
    for (const [name, value] of Object.entries(options.headers ?? {}))
      this.#headers.set(name.toLowerCase(), value);
  }

  setHeader(name: string, value: string): void {
    http.validateHeaderName(name);
    http.validateHeaderValue(name, value);
    this.#headers.set(name.toLowerCase(), value);
  }

  write(chunk: string | Buffer, encoding?: string): void {
    this.#chunks.push(typeof chunk === "string" ? Buffer.from(chunk, encoding as BufferEncoding) : chunk);
  }

  end(chunk?: string | Buffer, encoding?: string): this {
    if (chunk !== undefined) this.write(chunk, encoding);
    const { url = "", method = "GET" } = this.#options;
    const body = this.#chunks.length === 0 ? null : this.#chunks;
    this.emit("finish");
    void this.#run({ url, method: method.toUpperCase(), body });
    return this;
  }

  abort(): void {
    if (this.#closed) return;
    this.#stop.abort();
    this.emit("abort");
    this.#close();
  }

  /** Counts only while the event "redirect" is being handled. */
  followRedirect(): void {
    this.#followed = true;
  }

  async #run(first: Outgoing): Promise<void> {
    const { hooks } = this.#context;
    const id = hooks.nextId();
    let outgoing = first;
    const details = () => ({
      id,
      url: outgoing.url,
      method: outgoing.method,
      resourceType: "other" as const,
      referrer: "",
      timestamp: Date.now(),
    });

    try {
      for (let redirects = 0; ; redirects += 1) {
        if (!(await hooks.allows({ ...details(), uploadData: [] })))
          throw new Error("net::ERR_BLOCKED_BY_CLIENT");
        const { message, outcome } = await this.#exchange(outgoing, details());
        const { statusCode, responseHeaders } = outcome;
        const [location] = valuesOf(responseHeaders, "location");
        if (REDIRECTS.includes(statusCode) && location !== undefined) {
          const target = redirection(outgoing, statusCode, location);
          message.resume();
          hooks.redirected({ ...details(), ...outcome, redirectURL: target.url });
          if (redirects === MAX_REDIRECTS) throw new Error("net::ERR_TOO_MANY_REDIRECTS");
          this.#redirect(statusCode, target, responseHeaders);
          outgoing = target;
          continue;
        }

        message.once("close", () => {
          if (message.complete) hooks.completed({ ...details(), ...outcome, error: "" });
          else hooks.failed({ ...details(), fromCache: false, error: "net::ERR_ABORTED" });
          this.#close();
        });
        if (!this.emit("response", message)) message.resume();
        return;
      }
    } catch (error) {
      hooks.failed({ ...details(), fromCache: false, error: (error as Error).message });
      if (this.#closed) return;
      this.emit("error", error);
      this.#close();
    }
  }

  /** The response with the headers that the hooks left it, after its cookies were taken in. */
  async #exchange(outgoing: Outgoing, details: RequestDetails) {
    const { cookies, hooks, userAgent } = this.#context;
    const { credentials, useSessionCookies = false } = this.#options;
    const withCookies = credentials ? credentials !== "omit" : useSessionCookies;
    const cookie = withCookies ? await cookies.headerFor(outgoing.url) : "";
    this.#stop.signal.throwIfAborted();

    const message = await send(
      outgoing,
      { "user-agent": userAgent, ...Object.fromEntries(this.#headers), ...(cookie && { cookie }) },
      this.#stop.signal,
    );
    const { statusCode = 0, statusMessage, httpVersion } = message;
    const outcome = {
      statusCode,
      statusLine: `HTTP/${httpVersion} ${statusCode} ${statusMessage}`,
      fromCache: false,
    };
    const cut = new Promise<never>((_, reject) =>
      message.once("close", () => reject(new Error("net::ERR_CONNECTION_CLOSED"))),
    );
    // The hook may hold the response for seconds.
    const responseHeaders = await Promise.race([
      hooks.amend({ ...details, ...outcome, responseHeaders: headerMap(message.rawHeaders) }),
      cut,
    ]);
    if (!responseHeaders) {
      message.destroy();
      throw new Error("net::ERR_BLOCKED_BY_CLIENT");
    }
    if (withCookies) cookies.storeResponse(outgoing.url, valuesOf(responseHeaders, "set-cookie"));
    replaceHeaders(message, responseHeaders);
    return { message, outcome: { ...outcome, responseHeaders } };
  }

  #redirect(status: number, target: Outgoing, headers: HeaderMap): void {
    const { redirect = "follow" } = this.#options;
    if (redirect === "follow") return;
    this.#followed = false;
    if (redirect === "manual") this.emit("redirect", status, target.method, target.url, headers);
    if (!this.#followed) throw new Error("Redirect was cancelled");
  }

  #close(): void {
    if (this.#closed) return;
    this.#closed = true;
    this.emit("close");
  }
}
