import {
  BOT_STREAM_END_REASONS,
  type BotFeedEvent,
  type BotStreamEndReason,
  type BotStreamMessage,
  type BotStreams,
  isBotStreamOpen,
  MAX_STREAMS_PER_DOCUMENT,
} from "@rurove/desktop-contract/bot-stream";
import { oneOf } from "@rurove/desktop-contract/record";
import { CALLS, EVENTS, MESSAGES } from "../wire/channels";
import type { ShellChannels, Track } from "./shell-channels";

const endOf = (reason: BotStreamEndReason): BotFeedEvent => ({
  kind: "end",
  reason,
  status: null,
  apiCode: null,
});

/** The streams of `window.ruroveLocalApi`. One channel carries them all. */
export const createBotStreamFacade = (shell: ShellChannels, track: Track): BotStreams => {
  const streams = new Map<string, { take(message: BotStreamMessage): void; close(): void }>();
  let stopHearing = () => {};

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
        if (streams.size === 0) stopHearing();
        return true;
      };
      const finish = (end: BotFeedEvent) => {
        if (forget()) deliver(end);
      };
      const close = () => {
        if (forget()) shell.tell(MESSAGES.closeStream, id);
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
        if (isOpen()) shell.tell(MESSAGES.acknowledgeStream, { id, seq: message.seq });
      };

      const stream = { take, close };
      if (streams.size === 0) {
        stopHearing = shell.hear(EVENTS.streamed, (message) => streams.get(message.id)?.take(message));
      }
      streams.set(id, stream);
      // The first messages may be here before the answer.
      void shell.ask(CALLS.openStream, request).then((answer) => {
        if (answer.ok) return;
        finish(endOf(oneOf(answer.code, BOT_STREAM_END_REASONS) ? answer.code : "internal_error"));
      });
      return close;
    },
  };
};
