import { isEpoch, isRequestId } from "./local-api";
import {
  among,
  arrayOf,
  type Guarded,
  integerFrom,
  isUuid,
  nullable,
  recordOf,
  safeInteger,
  textUpTo,
} from "./record";

/**
 * What a meeting's bot hears, on its way from the service to the page. The shell numbers its messages without gaps
 * and sends no more than the page keeps up with.
 */

export const BOT_STREAM_EVENTS = ["final", "draft", "state", "feed"] as const;

export const MAX_STREAMS_PER_DOCUMENT = 4;
export const MAX_STREAM_BATCH_EVENTS = 64;
export const MAX_STREAM_EVENT_LENGTH = 512 * 1024;
export const MAX_STREAM_EVENT_ID_LENGTH = 128;
const MAX_STREAM_CURSOR = 2 ** 31 - 1;

/** Why a stream is over. Every one of them has exactly one end, unless the page itself has closed it. */
export const BOT_STREAM_END_REASONS = [
  /** The service has ended it. */
  "eof",
  /** It has been open for as long as any stream may be. */
  "deadline",
  "http_status",
  "unsupported_media",
  "invalid_argument",
  "untrusted_sender",
  "unsafe_target",
  "auth_required",
  "session_stale",
  "operation_busy",
  "operation_cancelled",
  "operation_timeout",
  "response_too_large",
  "transport_unavailable",
  "internal_error",
] as const;
export type BotStreamEndReason = (typeof BOT_STREAM_END_REASONS)[number];

/** The code of one of the service's refusals. */
export const isApiCode = (value: unknown): value is string =>
  typeof value === "string" && /^[a-z0-9_.-]{1,64}$/.test(value);

const isHttpStatus = (value: unknown): value is number => safeInteger(value, 100) && value <= 599;

export const isBotStreamOpen = recordOf({
  version: among([1]),
  /** Drawn anew for every stream. */
  id: isRequestId,
  epoch: isEpoch,
  /** The meeting that the bot is in. */
  sessionId: isUuid,
  /** The last event seen, to go on from. */
  after: nullable((value): value is number => safeInteger(value, 0) && value <= MAX_STREAM_CURSOR),
});
export type BotStreamOpenRequest = Guarded<typeof isBotStreamOpen>;

const isEvent = recordOf({
  event: among(BOT_STREAM_EVENTS),
  data: textUpTo(MAX_STREAM_EVENT_LENGTH),
  lastEventId: textUpTo(MAX_STREAM_EVENT_ID_LENGTH),
});
export type BotStreamEvent = Guarded<typeof isEvent>;

const isEnd = recordOf({
  reason: among(BOT_STREAM_END_REASONS),
  status: nullable(isHttpStatus),
  apiCode: nullable(isApiCode),
});
export type BotStreamEnd = Guarded<typeof isEnd>;

const numbered = { id: isRequestId, seq: integerFrom(1) };
const isOpening = recordOf({ ...numbered, kind: among(["open"]) });
const isBatch = recordOf(
  { ...numbered, kind: among(["events"]), events: arrayOf(isEvent, MAX_STREAM_BATCH_EVENTS) },
  { rule: ({ events }) => events.length > 0 },
);
const isEnding = recordOf({ ...numbered, kind: among(["end"]), end: isEnd });

export type BotStreamMessage = Guarded<typeof isOpening | typeof isBatch | typeof isEnding>;
export const isBotStreamMessage = (value: unknown): value is BotStreamMessage =>
  isOpening(value) || isBatch(value) || isEnding(value);

/** The page has handled every message up to this one. */
export const isBotStreamAck = recordOf({ id: isRequestId, seq: integerFrom(1) });
export type BotStreamAck = Guarded<typeof isBotStreamAck>;

/** What the page hears of its stream. The end is always the last. */
export type BotFeedEvent =
  | { readonly kind: "open" }
  | ({ readonly kind: "message" } & BotStreamEvent)
  | ({ readonly kind: "end" } & BotStreamEnd);

/** The part of the window object `ruroveLocalApi` that live pages use. */
export interface BotStreams {
  /** The listener hears why, when the stream cannot be had. The returned function closes it. */
  openBotStream(request: BotStreamOpenRequest, listener: (event: BotFeedEvent) => void): () => void;
}
