import {
  type BotStreamEnd,
  type BotStreamEvent,
  type BotStreamMessage,
  MAX_STREAM_BATCH_EVENTS,
} from "@rurove/desktop-contract/bot-stream";

const MAX_UNACKNOWLEDGED = 8;

type Waiting =
  | { readonly kind: "open" }
  | { readonly kind: "events"; readonly events: readonly BotStreamEvent[] }
  | { readonly kind: "end"; readonly end: BotStreamEnd };

const lengthOf = (message: Waiting): number =>
  message.kind === "events" ? message.events.reduce((total, { data }) => total + data.length, 0) : 0;

/**
 * The messages of one stream that wait for their page. A message gets its number when it leaves, so the numbers have
 * no gaps, whatever was dropped on the way.
 */
export const createOutbox = (id: string) => {
  const waiting: Waiting[] = [];
  let length = 0;
  let sent = 0;
  let acknowledged = 0;

  const put = (message: Waiting) => {
    waiting.push(message);
    length += lengthOf(message);
  };
  const number = (message: Waiting): BotStreamMessage => {
    sent += 1;
    return { id, seq: sent, ...message };
  };

  return {
    open: () => put({ kind: "open" }),
    events(events: readonly BotStreamEvent[]) {
      for (let from = 0; from < events.length; from += MAX_STREAM_BATCH_EVENTS)
        put({ kind: "events", events: events.slice(from, from + MAX_STREAM_BATCH_EVENTS) });
    },
    end: (end: BotStreamEnd) => put({ kind: "end", end }),
    /** Of the event data that waits, in UTF-16 units. */
    length: () => length,
    isEmpty: () => waiting.length === 0,
    /** Whether something waits that the page has room for. */
    isReady: () => waiting.length > 0 && sent - acknowledged < MAX_UNACKNOWLEDGED,
    take(): BotStreamMessage | null {
      const message = waiting.shift();
      if (!message) return null;
      length -= lengthOf(message);
      return number(message);
    },
    /** An end that does not wait for what stands before it. */
    takeEnd: (end: BotStreamEnd) => number({ kind: "end", end }),
    /** Ignores what has not been sent and what is known already. */
    acknowledge(seq: number) {
      if (seq <= sent) acknowledged = Math.max(acknowledged, seq);
    },
  };
};
