import {
  BOT_STREAM_EVENTS,
  type BotFeedEvent,
  type BotStreamEnd,
  type BotStreams,
} from "@rurove/desktop-contract/bot-stream";
import type { SignedInState } from "@rurove/desktop-contract/local-api";
import { newLocalRequestId } from "./create-local-api-fetch";

export const CONNECTING = 0;
export const OPEN = 1;
export const CLOSED = 2;

export type BotFeedListener = (event: Event) => void;

const EVENT_NAMES: readonly string[] = ["open", "error", ...BOT_STREAM_EVENTS];
const MAX_LISTENERS = 8;

/** What a meeting's bot hears, as an event source; a new one goes on where it ended. */
export class LocalBotFeed {
  readyState: typeof CONNECTING | typeof OPEN | typeof CLOSED = CONNECTING;
  /** Why it has ended, when the page did not end it. */
  failure: Readonly<BotStreamEnd> | null = null;
  readonly #listeners = new Map<string, Set<BotFeedListener>>();
  readonly #closeStream: () => void;

  constructor(localApi: BotStreams, epoch: string, sessionId: string, after: number | null) {
    const id = `bot_${newLocalRequestId()}`;
    this.#closeStream = localApi.openBotStream({ version: 1, id, epoch, sessionId, after }, (event) =>
      this.#receive(event),
    );
  }

  addEventListener(name: string, listener: BotFeedListener): void {
    if (this.readyState === CLOSED || !EVENT_NAMES.includes(name) || typeof listener !== "function") return;
    const listeners = this.#listeners.get(name) ?? new Set();
    if (listeners.size === MAX_LISTENERS && !listeners.has(listener))
      throw new RangeError("Too many live feed listeners");
    this.#listeners.set(name, listeners.add(listener));
  }

  removeEventListener(name: string, listener: BotFeedListener): void {
    this.#listeners.get(name)?.delete(listener);
  }

  close(): void {
    if (this.readyState === CLOSED) return;
    this.readyState = CLOSED;
    this.#listeners.clear();
    this.#closeStream();
  }

  #receive(event: BotFeedEvent): void {
    if (this.readyState === CLOSED) return;
    if (event.kind === "open") {
      this.readyState = OPEN;
      this.#dispatch(new Event("open"));
    } else if (event.kind === "message") {
      const { event: name, data, lastEventId } = event;
      this.#dispatch(new MessageEvent(name, { data, lastEventId }));
    } else {
      const { reason, status, apiCode } = event;
      this.readyState = CLOSED;
      this.failure = Object.freeze({ reason, status, apiCode });
      this.#dispatch(new Event("error"));
      this.#listeners.clear();
    }
  }

  #dispatch(event: Event): void {
    for (const listener of [...(this.#listeners.get(event.type) ?? [])]) {
      if (this.readyState === CLOSED && event.type !== "error") return;
      try {
        listener(event);
      } catch (error) {
        // The next listener must still hear of it.
        reportError(error);
      }
    }
  }
}

export type BotStreamOpener = (sessionId: string, after: number | null) => LocalBotFeed;

/** Opens feeds for the session of this epoch; the shell ends them when another one begins. */
export const createBotStreamOpener =
  (localApi: BotStreams, { epoch }: Pick<SignedInState, "epoch">): BotStreamOpener =>
  (sessionId, after) =>
    new LocalBotFeed(localApi, epoch, sessionId, after !== null && after >= 0 ? after : null);
