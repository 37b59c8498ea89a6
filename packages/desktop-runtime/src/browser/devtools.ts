import { EventEmitter } from "node:events";
import type { Readable, Writable } from "node:stream";
import type { ProtocolMapping } from "devtools-protocol/types/protocol-mapping";

export type Commands = ProtocolMapping.Commands;
export type Events = ProtocolMapping.Events;

/** The debugging protocol towards the browser itself or towards one page of it. */
export interface DevtoolsSession {
  send<Method extends keyof Commands>(
    method: Method,
    ...params: Commands[Method]["paramsType"]
  ): Promise<Commands[Method]["returnType"]>;
  /** For what nobody waits for: by the time it arrives the page may have gone. */
  tell<Method extends keyof Commands>(method: Method, ...params: Commands[Method]["paramsType"]): void;
  /** Events arrive strictly in the browser's order; a listener that awaits has to expect anything afterwards. */
  on<Event extends keyof Events>(event: Event, listener: (...params: Events[Event]) => void): void;
  /** A part of the page that runs in a process of its own, attached under this id. */
  child(sessionId: string): DevtoolsSession;
}

export interface Devtools {
  readonly browser: DevtoolsSession;
  onClose(listener: () => void): void;
}

interface Message {
  id?: number;
  sessionId?: string;
  method?: string;
  params?: unknown;
  result?: unknown;
  error?: { message: string };
}

interface Waiting {
  readonly method: string;
  readonly sessionId: string | undefined;
  resolve(result: never): void;
  reject(error: Error): void;
}

/** A page has a say in how long some events become. What is longer than this can only be one of those. */
const LONGEST_MESSAGE = 256 << 20;

/** Messages are JSON texts, each ended by a zero byte. */
const readMessages = (input: Readable, receive: (message: Message) => void) => {
  let parts: Buffer[] = [];
  let length = 0;
  const take = (part: Buffer) => {
    length += part.length;
    if (length <= LONGEST_MESSAGE) parts.push(part);
    else parts = [];
  };
  const finish = () => {
    const message = length <= LONGEST_MESSAGE ? Buffer.concat(parts) : null;
    parts = [];
    length = 0;
    if (message) receive(JSON.parse(message.toString("utf8")));
  };
  input.on("data", (data: Buffer) => {
    let start = 0;
    for (let end = data.indexOf(0); end >= 0; end = data.indexOf(0, start)) {
      take(data.subarray(start, end));
      start = end + 1;
      try {
        finish();
      } catch (error) {
        // A listener's fault must not cost us the messages behind this one.
        setImmediate(() => {
          throw error;
        });
      }
    }
    if (start < data.length) take(data.subarray(start));
  });
};

export const connectDevtools = (input: Readable, output: Writable): Devtools => {
  const waiting = new Map<number, Waiting>();
  const emitters = new Map<string | undefined, EventEmitter>();
  let lastId = 0;

  const fail = (concerned: (request: Waiting) => boolean, reason: string) => {
    for (const [id, request] of waiting) {
      if (!concerned(request)) continue;
      waiting.delete(id);
      request.reject(new Error(`${request.method}: ${reason}`));
    }
  };

  readMessages(input, ({ id, sessionId, method, params, result, error }) => {
    if (id !== undefined) {
      const request = waiting.get(id);
      waiting.delete(id);
      if (error) request?.reject(new Error(`${request.method}: ${error.message}`));
      else request?.resolve(result as never);
    } else if (method) {
      emitters.get(sessionId)?.emit(method, params);
      if (method === "Target.detachedFromTarget") {
        const gone = (params as { sessionId: string }).sessionId;
        emitters.delete(gone);
        fail((request) => request.sessionId === gone, "the page has gone");
      }
    }
  });
  input.on("close", () => fail(() => true, "the browser has gone"));
  output.on("error", () => {});

  const sessionOf = (sessionId?: string): DevtoolsSession => {
    const emitter = new EventEmitter().setMaxListeners(0);
    emitters.set(sessionId, emitter);
    const session: DevtoolsSession = {
      send: (method, ...[params]) =>
        new Promise((resolve, reject) => {
          lastId += 1;
          if (!output.writable) return reject(new Error(`${method}: the browser has gone`));
          waiting.set(lastId, { method, sessionId, resolve, reject });
          output.write(`${JSON.stringify({ id: lastId, sessionId, method, params })}\0`);
        }),
      tell: (method, ...params) => void session.send(method, ...params).catch(() => {}),
      on: (event, listener) => void emitter.on(event, listener as (params: unknown) => void),
      child: sessionOf,
    };
    return session;
  };

  return { browser: sessionOf(), onClose: (listener) => void input.once("close", listener) };
};
