import {
  BOT_STREAM_EVENTS,
  type BotStreamEnd,
  type BotStreamEndReason,
  type BotStreamEvent,
  isApiCode,
} from "@rurove/desktop-contract/bot-stream";
import { oneOf } from "@rurove/desktop-contract/record";
import type { ClientRequest, IncomingMessage } from "electron";
import { mediaType, readBody, responseHeaders } from "../../responses";
import { SESSION_COOKIE } from "../partition/cookie-write";
import type { Target } from "../partition/partition-request";
import { createSseParser, type ServerSentEvent } from "./bot-stream-parser";

const OPEN_TIMEOUT_MS = 20_000;
const IDLE_MS = 45_000;
const DEADLINE_MS = 30 * 60_000;
const MAX_ERROR_BODY_BYTES = 16 * 1024;

/** Also inside a line that several cookies were folded into. */
const SETS_TICKET = new RegExp(`(?:^|,)\\s*${SESSION_COOKIE}\\s*=`);

export interface SourceListener {
  opened(): void;
  /** Never empty. */
  heard(events: readonly BotStreamEvent[]): void;
  /** The service has come to the end. What was heard before still counts. */
  finished(): void;
  failed(end: BotStreamEnd): void;
}

export interface BotStreamSource {
  /** The service is held back while a page is behind; it is not to send into the blue. */
  pause(): void;
  resume(): void;
  /** Nobody is told any more. */
  stop(): void;
}

/** The platform's responses are streams, although its types do not say so. */
type Incoming = IncomingMessage & Pick<NodeJS.ReadableStream, "pause" | "resume">;

const isKnown = (event: ServerSentEvent): boolean => oneOf(event.type, BOT_STREAM_EVENTS);

const apiCodeOf = (body: Buffer): string | null => {
  try {
    const code: unknown = JSON.parse(body.toString()).error.code;
    return isApiCode(code) ? code : null;
  } catch {
    return null;
  }
};

/** Reads one event stream of the service. */
export const readBotStream = (
  request: (target: Target) => ClientRequest,
  url: string,
  listener: SourceListener,
): BotStreamSource => {
  let outgoing: ClientRequest | null = null;
  let incoming: Incoming | null = null;
  let stopped = false;
  const timers: NodeJS.Timeout[] = [];

  const settle = () => {
    stopped = true;
    for (const timer of timers) clearTimeout(timer);
  };
  const stop = () => {
    if (stopped) return;
    settle();
    outgoing?.abort();
  };
  const fail = (reason: BotStreamEndReason, status: number | null = null, apiCode: string | null = null) => {
    if (stopped) return;
    stop();
    listener.failed({ reason, status, apiCode });
  };
  const failAfter = (ms: number, reason: BotStreamEndReason) => {
    const timer = setTimeout(fail, ms, reason);
    timers.push(timer);
    return timer;
  };

  const readRefusal = (response: IncomingMessage) => {
    void readBody(response, MAX_ERROR_BODY_BYTES)
      .then(apiCodeOf, () => null)
      .then((apiCode) => fail("http_status", response.statusCode, apiCode));
  };

  const readEvents = (response: IncomingMessage, idle: NodeJS.Timeout) => {
    const parser = createSseParser();
    failAfter(DEADLINE_MS, "deadline");
    listener.opened();
    response.on("data", (chunk) => {
      if (stopped) return;
      idle.refresh();
      try {
        const events = parser
          .push(chunk)
          .filter(isKnown)
          .map(({ type, ...event }) => ({ event: type, ...event }) as BotStreamEvent);
        if (events.length > 0) listener.heard(events);
      } catch {
        fail("response_too_large");
      }
    });
    response.on("end", () => {
      if (stopped) return;
      settle();
      listener.finished();
    });
    response.on("aborted", () => fail("transport_unavailable"));
    response.on("error", () => fail("transport_unavailable"));
  };

  const receive = (response: IncomingMessage, opening: NodeJS.Timeout) => {
    clearTimeout(opening);
    if (stopped) return;
    incoming = response as Incoming;
    const headers = responseHeaders(response);
    const status = response.statusCode;
    const [, type = ""] = headers.find(([name]) => name === "content-type") ?? [];
    if (headers.some(([name, value]) => name === "set-cookie" && SETS_TICKET.test(value)))
      return fail("unsafe_target", status);

    const idle = failAfter(IDLE_MS, "operation_timeout");
    if (status !== 200) readRefusal(response);
    else if (mediaType(type) === "text/event-stream") readEvents(response, idle);
    else fail("unsupported_media", status);
  };

  const start = () => {
    const opening = failAfter(OPEN_TIMEOUT_MS, "operation_timeout");
    outgoing = request({ method: "GET", url });
    outgoing.setHeader("accept", "text/event-stream");
    outgoing.setHeader("cache-control", "no-store");
    outgoing.on("redirect", () => fail("unsafe_target"));
    outgoing.on("error", () => fail("transport_unavailable"));
    outgoing.on("response", (response) => receive(response, opening));
    outgoing.end();
  };
  try {
    start();
  } catch {
    fail("transport_unavailable");
  }

  return { pause: () => incoming?.pause(), resume: () => incoming?.resume(), stop };
};
