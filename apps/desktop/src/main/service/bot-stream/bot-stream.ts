import { botLiveStreamUrl } from "@rurove/api-client/resources/meeting-bots";
import {
  type BotStreamAck,
  type BotStreamEnd,
  type BotStreamEndReason,
  type BotStreamOpenRequest,
  MAX_STREAM_EVENT_LENGTH,
  MAX_STREAMS_PER_DOCUMENT,
} from "@rurove/desktop-contract/bot-stream";
import type { LocalApiResult } from "@rurove/desktop-contract/local-api";
import type { ClientRequest } from "electron";
import { CALLS, EVENTS, MESSAGES } from "../../../wire/channels";
import type { PageChannels } from "../../bridge/page-channels";
import type { PageDocument } from "../../bridge/page-document";
import type { LocalSession } from "../member/session";
import type { Target } from "../partition/partition-request";
import type { LocalApiFeature } from "../requests/feature";
import { createOutbox } from "./bot-stream-outbox";
import { type BotStreamSource, readBotStream } from "./bot-stream-source";

const ACK_TIMEOUT_MS = 30_000;
/** What a service may send ahead while its stream is being paused. */
const MAX_OUTBOX_LENGTH = 2 * MAX_STREAM_EVENT_LENGTH;

export interface BotStreamOptions {
  readonly apiOrigin: string;
  readonly session: Pick<LocalSession, "current" | "marker" | "settle" | "refresh">;
  readonly request: (target: Target) => ClientRequest;
}

const endOf = (reason: BotStreamEndReason): BotStreamEnd => ({ reason, status: null, apiCode: null });

/** One stream on its way from the service to the document that opened it. */
const createRelay = (
  { apiOrigin, session, request }: BotStreamOptions,
  wire: BotStreamOpenRequest,
  owner: PageDocument,
  forget: () => void,
) => {
  const outbox = createOutbox(wire.id);
  let source: BotStreamSource | null = null;
  /** The session as it was when this stream was last known to be the member's. */
  let marker = "";
  let verifying = false;
  let done = false;
  let patience: NodeJS.Timeout | undefined;

  /** Without an end the document hears nothing: it has closed the stream itself, or it has gone. */
  const stop = (end?: BotStreamEnd) => {
    if (done) return;
    done = true;
    clearTimeout(patience);
    source?.stop();
    forget();
    if (end) owner.send(EVENTS.streamed, outbox.takeEnd(end));
  };
  const isMembers = (state = session.current()) => state.epoch === wire.epoch && state.status === "signed-in";

  const verify = async () => {
    verifying = true;
    try {
      const state = await session.settle(marker);
      if (!isMembers(state)) return stop(endOf("session_stale"));
      marker = session.marker();
      verifying = false;
      pump();
    } catch {
      stop(endOf("internal_error"));
    }
  };

  const maySend = (): boolean => {
    if (!owner.current()) stop();
    else if (!isMembers()) stop(endOf("session_stale"));
    else if (session.marker() !== marker) void verify();
    return !done && !verifying;
  };

  /** Sends what the page has room for, and lets the service wait for the rest. */
  const pump = () => {
    while (!done && !verifying && outbox.isReady() && maySend()) {
      const message = outbox.take();
      if (message?.kind === "end") stop();
      if (message) owner.send(EVENTS.streamed, message);
    }
    clearTimeout(patience);
    if (done) return;
    if (outbox.isEmpty()) source?.resume();
    else source?.pause();
    if (!outbox.isEmpty() && !verifying)
      patience = setTimeout(stop, ACK_TIMEOUT_MS, endOf("operation_timeout"));
  };

  return {
    owner,
    stop,
    isDone: () => done,
    isMembers,
    start() {
      const address = botLiveStreamUrl({ baseUrl: apiOrigin }, wire.sessionId, wire.after ?? undefined);
      marker = session.marker();
      source = readBotStream(request, address, {
        opened() {
          outbox.open();
          pump();
        },
        heard(events) {
          outbox.events(events);
          if (outbox.length() > MAX_OUTBOX_LENGTH) stop(endOf("response_too_large"));
          else pump();
        },
        finished() {
          outbox.end(endOf("eof"));
          pump();
        },
        failed(end) {
          if (end.status === 401) void session.refresh();
          stop(end);
        },
      });
    },
    acknowledge(seq: number) {
      outbox.acknowledge(seq);
      pump();
    },
  };
};

/** Brings the events of meeting bots to the pages that follow them live. */
export const createBotStreams = (options: BotStreamOptions) => {
  const { session } = options;
  const relays = new Map<string, ReturnType<typeof createRelay>>();
  const ownRelay = (owner: PageDocument, id: string) => {
    const relay = relays.get(id);
    return relay?.owner.key === owner.key ? relay : undefined;
  };
  const endAll = (reason: BotStreamEndReason) => {
    for (const relay of [...relays.values()]) relay.stop(endOf(reason));
  };

  const releaseStale = () => {
    for (const relay of [...relays.values()]) if (!relay.owner.current()) relay.stop();
  };

  return {
    /** Answers only whether the stream was taken on; everything else comes as messages, maybe before the answer. */
    async open(owner: PageDocument, wire: BotStreamOpenRequest): Promise<LocalApiResult<null>> {
      releaseStale();
      if (relays.has(wire.id)) return { ok: false, code: "invalid_argument" };
      const own = [...relays.values()].filter((relay) => relay.owner.key === owner.key);
      if (own.length >= MAX_STREAMS_PER_DOCUMENT) return { ok: false, code: "operation_busy" };

      const relay = createRelay(options, wire, owner, () => relays.delete(wire.id));
      relays.set(wire.id, relay);
      try {
        const { epoch, status } = await session.settle();
        if (relay.isDone()) return { ok: false, code: "operation_cancelled" };
        if (epoch === wire.epoch && status === "signed-in" && owner.current()) {
          relay.start();
          return { ok: true, value: null };
        }
        relay.stop();
        if (epoch !== wire.epoch) return { ok: false, code: "session_stale" };
        return { ok: false, code: status === "signed-in" ? "untrusted_sender" : "auth_required" };
      } catch {
        relay.stop();
        return { ok: false, code: "internal_error" };
      }
    },
    close: (owner: PageDocument, id: string) => ownRelay(owner, id)?.stop(),
    acknowledge: (owner: PageDocument, { id, seq }: BotStreamAck) => ownRelay(owner, id)?.acknowledge(seq),

    releaseStale,
    sessionChanged() {
      for (const relay of [...relays.values()]) if (!relay.isMembers()) relay.stop(endOf("session_stale"));
    },
    revoke: () => endAll("session_stale"),
    dispose() {
      for (const relay of [...relays.values()]) relay.stop();
    },
  } satisfies LocalApiFeature & Record<string, unknown>;
};

/** The live streams as a part of the local API, with channels of their own. */
export const mountBotStreams = (channels: PageChannels, options: BotStreamOptions): LocalApiFeature => {
  const streams = createBotStreams(options);
  channels.handle(CALLS.openStream, (request, document) => streams.open(document, request));
  channels.listen(MESSAGES.closeStream, (id, document) => streams.close(document, id));
  channels.listen(MESSAGES.acknowledgeStream, (ack, document) => streams.acknowledge(document, ack));
  return streams;
};
