import {
  BOT_STREAM_END_REASONS,
  type BotFeedEvent,
  type BotStreamEndReason,
  type BotStreamMessage,
  type BotStreams,
  isBotStreamMessage,
  isBotStreamOpen,
  MAX_STREAMS_PER_DOCUMENT,
} from "@rurove/desktop-contract/bot-stream";
import { oneOf } from "@rurove/desktop-contract/record";
import { LOCAL_API_CHANNELS } from "../wire/local-api";
import type { Track, Transport } from "./bridge-calls";

const endOf = (reason: BotStreamEndReason): BotFeedEvent => ({
  kind: "end",
  reason,
  status: null,
  apiCode: null,
});

/** Why the shell did not take the stream on; null when it did. */
const refusalOf = (answer: unknown): BotStreamEndReason | null => {
  const { ok, code } = (answer ?? {}) as { ok?: unknown; code?: unknown };
  if (ok === true) return null;
  if (ok !== false) return "transport_unavailable";
  return oneOf(code, BOT_STREAM_END_REASONS) ? code : "internal_error";
};

/** The streams of `window.ruroveLocalApi`. One channel carries them all. */
export const createBotStreamFacade = (transport: Transport, track: Track): BotStreams => {
  const streams = new Map<string, { take(message: BotStreamMessage): void; close(): void }>();

  const send = (channel: string, argument: unknown) => {
    try {
      transport.send(channel, argument);
    } catch {
      // The shell lets go of a stream that nobody acknowledges.
    }
  };
  const receive = (_event: unknown, message: unknown) => {
    if (isBotStreamMessage(message)) streams.get(message.id)?.take(message);
  };
  track(() => {
    for (const { close } of [...streams.values()]) close();
  });

  return {
    openBotStream(request, listener) {
      const deliver = (event: BotFeedEvent) => {
        try {
          listener(event);
        } catch {
          // What the page does with it is the page's affair.
        }
      };
      const refuse = (reason: BotStreamEndReason) => {
        queueMicrotask(() => deliver(endOf(reason)));
        return () => {};
      };
      if (!isBotStreamOpen(request) || typeof listener !== "function" || streams.has(request.id))
        return refuse("invalid_argument");
      if (streams.size >= MAX_STREAMS_PER_DOCUMENT) return refuse("operation_busy");

      const { id } = request;
      let expected = 1;
      const isOpen = () => streams.get(id) === stream;
      /** False when it is over already. */
      const forget = (): boolean => {
        if (!isOpen()) return false;
        streams.delete(id);
        if (streams.size === 0) transport.off(LOCAL_API_CHANNELS.streamEvent, receive);
        return true;
      };
      const finish = (end: BotFeedEvent) => {
        if (forget()) deliver(end);
      };
      const close = () => {
        if (forget()) send(LOCAL_API_CHANNELS.streamClose, id);
      };

      const take = (message: BotStreamMessage) => {
        if (message.seq !== expected) {
          close();
          deliver(endOf("internal_error"));
          return;
        }
        expected += 1;
        if (message.kind === "end") return finish({ kind: "end", ...message.end });
        if (message.kind === "open") deliver({ kind: "open" });
        else for (const event of message.events) if (isOpen()) deliver({ kind: "message", ...event });
        // Only what the page has dealt with makes room for more.
        if (isOpen()) send(LOCAL_API_CHANNELS.streamAck, { id, seq: message.seq });
      };

      const stream = { take, close };
      if (streams.size === 0) transport.on(LOCAL_API_CHANNELS.streamEvent, receive);
      streams.set(id, stream);
      // The first messages may be here before the answer.
      transport.invoke(LOCAL_API_CHANNELS.streamOpen, request).then(
        (answer) => {
          const refusal = refusalOf(answer);
          if (refusal) finish(endOf(refusal));
        },
        () => finish(endOf("transport_unavailable")),
      );
      return close;
    },
  };
};
