import {
  type BotFeedListener,
  type BotStreamOpener,
  CLOSED,
  CONNECTING,
  type LocalBotFeed,
  OPEN,
} from "./local-bot-feed";

const LIVE_STREAM = /\/api\/v1\/sessions\/bots\/([^/?#]+)\/live(?:\?last_event_id=(\d+))?$/;

let openBotStream: BotStreamOpener | null = null;

/** Follows the signed-in session; without an opener every source fails at once. */
export function setBotStreamOpener(opener: BotStreamOpener | null): void {
  openBotStream = opener;
}

function openFeed(url: string): LocalBotFeed | null {
  const [, id, after] = LIVE_STREAM.exec(url) ?? [];
  if (id === undefined || !openBotStream) return null;
  return openBotStream(decodeURIComponent(id), after === undefined ? null : Number(after));
}

/** Takes the place of the browser's `EventSource`, which cannot reach the service from here. */
export class BridgedEventSource {
  static readonly CONNECTING = CONNECTING;
  static readonly OPEN = OPEN;
  static readonly CLOSED = CLOSED;

  readonly url: string;
  readonly withCredentials = true;
  readonly #feed: LocalBotFeed | null;
  /** Wait for the one event of a source that leads nowhere. */
  readonly #failureListeners = new Set<BotFeedListener>();

  constructor(url: string | URL) {
    this.url = String(url);
    this.#feed = openFeed(this.url);
    if (this.#feed) return;
    queueMicrotask(() => {
      for (const listener of this.#failureListeners) listener(new Event("error"));
      this.#failureListeners.clear();
    });
  }

  get readyState(): number {
    return this.#feed?.readyState ?? CLOSED;
  }

  /** Why the stream has ended, for whoever must decide how to go on. */
  get failure(): LocalBotFeed["failure"] {
    return this.#feed?.failure ?? null;
  }

  addEventListener(name: string, listener: BotFeedListener): void {
    if (this.#feed) this.#feed.addEventListener(name, listener);
    else if (name === "error") this.#failureListeners.add(listener);
  }

  removeEventListener(name: string, listener: BotFeedListener): void {
    this.#feed?.removeEventListener(name, listener);
    this.#failureListeners.delete(listener);
  }

  close(): void {
    this.#feed?.close();
    this.#failureListeners.clear();
  }
}

export function installBridgedEventSource(): void {
  Object.defineProperty(globalThis, "__ruroveEventSource", { value: BridgedEventSource });
}
