/** Proxies and callers give up on a stream that says nothing. */
const HEARTBEAT_MS = 15_000;

export interface EventStream {
  /** Only events with an id can be asked for again after a break. */
  send(event: string, data: unknown, id?: number): void;
  /** Stops the signs of life, as a connection does that hangs. */
  silence(): void;
  end(): void;
}

/** A `text/event-stream` answer. `open` gets the stream and returns what is to be done when it has ended. */
export function eventStream(open: (stream: EventStream) => () => void): Response {
  const encoder = new TextEncoder();
  let close = () => {};
  const body = new ReadableStream<Uint8Array>({
    start(controller) {
      let ended = false;
      let silent = false;
      const write = (text: string) => {
        if (!ended && !silent) controller.enqueue(encoder.encode(text));
      };
      const heartbeat = setInterval(() => write(":\n\n"), HEARTBEAT_MS);
      let leave = () => {};
      close = () => {
        if (ended) return;
        ended = true;
        clearInterval(heartbeat);
        leave();
      };
      leave = open({
        send: (event, data, id) =>
          write(`${id === undefined ? "" : `id: ${id}\n`}event: ${event}\ndata: ${JSON.stringify(data)}\n\n`),
        silence() {
          silent = true;
        },
        end() {
          if (ended) return;
          close();
          controller.close();
        },
      });
    },
    cancel: () => close(),
  });
  return new Response(body, {
    headers: { "content-type": "text/event-stream", "cache-control": "no-store" },
  });
}
