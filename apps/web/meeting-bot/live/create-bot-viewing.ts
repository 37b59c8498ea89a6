import type { LiveDraft } from "@rurove/api-client/resources/live-draft";
import type { MeetingBot } from "@rurove/api-client/resources/meeting-bots";
import type { BotStreamEnd } from "@rurove/desktop-contract/bot-stream";
import { createStore } from "../../lib/store";
import type { LiveTranscriptStore } from "../../transcript/live/create-live-transcript";
import { type StoredSegment, saidIn } from "../../transcript/live/stored-segment";

/** Whether the service itself still hears the meeting */
export type BotFeedState = "ok" | "reconnecting" | "failed";

export interface BotViewingState {
  bot: MeetingBot;
  feed: BotFeedState;
  /** Tries in a row that led to nothing; 0 while the stream runs */
  failures: number;
  /** The last sentence that was heard, -1 before the first */
  lastSeq: number;
  /** Said already, but not stored yet */
  tail: readonly StoredSegment[];
}

/** An event source that can tell why it ended. */
export interface BotStream {
  readonly failure: Pick<BotStreamEnd, "reason" | "status"> | null;
  addEventListener(name: string, listener: (event: Event) => void): void;
  close(): void;
}

interface BotViewingOptions {
  bot: MeetingBot;
  words: LiveTranscriptStore;
  /** Begins after that sentence */
  openStream: (lastSeq: number) => BotStream;
  /** The member may not look on, or not any more. */
  onRefused: () => void;
}

export type BotViewing = ReturnType<typeof createBotViewing>;

const RETRY_MS = [1000, 2000, 5000, 15_000];
/** Who joins late gets hours of talk in a thousand events: they are shown in one go. */
const GATHER_MS = 50;
/** A stream that ends sooner than that would end again at once. */
const SHORTEST_STREAM_MS = 1000;
const ENDS_AS_PLANNED: readonly unknown[] = ["deadline", "eof"];
const REFUSALS = [401, 403, 404];

/** Follows what a bot hears, over all breaks of the stream: every sentence once, none left out. */
export function createBotViewing({ bot, words, openStream, onRefused }: BotViewingOptions) {
  const state = createStore<BotViewingState>({ bot, feed: "ok", failures: 0, lastSeq: -1, tail: [] });
  let stream: BotStream | null = null;
  let openedAt = 0;
  let tries = 0;
  let retryTimer: ReturnType<typeof setTimeout> | undefined;
  let gatherTimer: ReturnType<typeof setTimeout> | undefined;
  let finals: StoredSegment[] = [];
  let draft: LiveDraft | null = null;

  function show(next: LiveDraft): void {
    words.onInterimDrafts(next.interim);
    words.onTranslationDrafts(next.translation);
    state.set({ tail: next.tail });
  }

  function showGathered(): void {
    clearTimeout(gatherTimer);
    gatherTimer = undefined;
    const [said, latest] = [finals, draft];
    finals = [];
    draft = null;
    let { lastSeq } = state.getState();
    for (const segment of said) {
      // After a break the service may begin with what is here already.
      if (segment.seq <= lastSeq) continue;
      lastSeq = segment.seq;
      words.onFinal({ seq: segment.seq, ...saidIn(segment) });
    }
    if (lastSeq !== state.getState().lastSeq) state.set({ lastSeq });
    if (latest) show(latest);
  }

  const gather = () => {
    gatherTimer ??= setTimeout(showGathered, GATHER_MS);
  };

  function connect(): void {
    clearTimeout(retryTimer);
    stream?.close();
    showGathered();
    const opened = openStream(state.getState().lastSeq);
    stream = opened;
    openedAt = Date.now();
    const hear = <Data>(name: string, take: (data: Data) => void) =>
      opened.addEventListener(name, (event) => take(JSON.parse((event as MessageEvent<string>).data)));

    opened.addEventListener("open", () => {
      tries = 0;
      if (state.getState().failures > 0) state.set({ failures: 0 });
    });
    hear<MeetingBot>("state", (latest) => state.set({ bot: latest }));
    hear<{ state: BotFeedState }>("feed", ({ state: feed }) => state.set({ feed }));
    hear<StoredSegment>("final", (segment) => {
      finals.push(segment);
      gather();
    });
    hear<LiveDraft>("draft", (latest) => {
      draft = latest;
      gather();
    });
    opened.addEventListener("error", () => opened === stream && onEnd(opened));
  }

  function onEnd({ failure }: BotStream): void {
    stream = null;
    showGathered();
    // What was half said then has been said to the end by now.
    show({ tail: [], interim: [], translation: [] });
    const isPlanned = ENDS_AS_PLANNED.includes(failure?.reason);
    if (isPlanned && Date.now() - openedAt >= SHORTEST_STREAM_MS) {
      connect();
      return;
    }
    retryTimer = setTimeout(connect, RETRY_MS[Math.min(tries, RETRY_MS.length - 1)]);
    tries += 1;
    if (!isPlanned) state.set({ failures: tries });
    if (failure?.status && REFUSALS.includes(failure.status)) onRefused();
  }

  return {
    state,
    /** Starts listening; answers with the way to stop. */
    open(): () => void {
      connect();
      return () => {
        clearTimeout(retryTimer);
        clearTimeout(gatherTimer);
        gatherTimer = undefined;
        stream?.close();
        stream = null;
      };
    },
    /** Without waiting for the next try. */
    reconnect: connect,
    /** As another request has learned it */
    setBot: (latest: MeetingBot) => state.set({ bot: latest }),
  };
}
