import type { TranscriptSearchMatch } from "@rurove/api-client/resources/transcript";
import { refusalOf } from "../../service/refusal";

/** After the last key */
const TRANSCRIPT_SEARCH_DEBOUNCE_MS = 250;
/** Before the same words are searched again, in a transcript that grows */
const TRANSCRIPT_SEARCH_REFRESH_DELAY_MS = 500;

export interface TranscriptSearchPage {
  matches: readonly TranscriptSearchMatch[];
  /** Asks for the next page; null when there is none */
  next_cursor: string | null;
}

/** A transcript that only the service holds whole. */
export interface RemoteTranscript {
  load(term: string, cursor?: string): Promise<TranscriptSearchPage>;
  /** Another value whenever there may be more to find */
  revision?: unknown;
  /** Another value whenever something that was found may have gone */
  edition?: unknown;
}

interface RemoteMatches {
  matches: readonly TranscriptSearchMatch[];
  cursor: string | null;
  loading: boolean;
  loadingMore: boolean;
  error: boolean;
}

const IDLE = { loading: false, loadingMore: false, error: false };
const NOTHING: RemoteMatches = { matches: [], cursor: null, ...IDLE };

/**
 * Searches on the service, page by page. What was found stays while the transcript grows: then only the last page that
 * was looked at is asked for again, and what is new in it comes after the rest.
 */
export function createRemoteSearch() {
  const listeners = new Set<() => void>();
  let state = NOTHING;
  let term = "";
  let transcript: RemoteTranscript | null = null;
  /** Of the last page that was added; undefined while there is only the first */
  let lastCursor: string | undefined;
  /** A search that waits or runs, or a page on its way */
  let isBusy = false;
  /** Answers to an older run are dropped */
  let run = 0;
  let timer: ReturnType<typeof setTimeout> | undefined;

  const show = (next: Partial<RemoteMatches>) => {
    state = { ...state, ...next };
    for (const listener of listeners) listener();
  };

  const search = (delay: number) => {
    clearTimeout(timer);
    run += 1;
    isBusy = true;
    show({ ...IDLE, loading: true });
    timer = setTimeout(ask, delay, run);
  };
  const startOver = () => {
    lastCursor = undefined;
    state = NOTHING;
    search(TRANSCRIPT_SEARCH_REFRESH_DELAY_MS);
  };

  /** Null when it failed or something newer has begun. */
  const add = async (
    current: number,
    source: RemoteTranscript,
    cursor?: string,
  ): Promise<RemoteMatches["matches"] | null> => {
    const { revision } = source;
    try {
      const page = await source.load(term, cursor);
      if (current !== run) return null;
      lastCursor = cursor;
      show({ ...IDLE, matches: mergeMatches(state.matches, page.matches), cursor: page.next_cursor });
    } catch (error) {
      if (current !== run) return null;
      if (cursor !== undefined && isStaleCursor(error)) {
        startOver();
        return null;
      }
      show({ ...IDLE, error: true });
    }
    isBusy = false;
    const found = state.error ? null : state.matches;
    if (transcript?.revision !== revision) search(TRANSCRIPT_SEARCH_REFRESH_DELAY_MS);
    return found;
  };
  const ask = (current: number) => {
    if (transcript) void add(current, transcript, lastCursor);
  };

  const loadMore = async () => {
    if (!transcript || !state.cursor || isBusy) return null;
    isBusy = true;
    show({ loadingMore: true, error: false });
    return add(run, transcript, state.cursor);
  };

  return {
    subscribe(listener: () => void) {
      listeners.add(listener);
      return () => {
        listeners.delete(listener);
      };
    },
    getSnapshot: () => state,

    /** Takes what is searched now and where; without words the search ends. */
    follow(nextTerm: string, source: RemoteTranscript | null) {
      const isGrown = source?.revision !== transcript?.revision;
      const isOther = source?.edition !== transcript?.edition;
      transcript = source;
      if (nextTerm === term && !isOther) {
        if (term && isGrown && !isBusy) search(TRANSCRIPT_SEARCH_REFRESH_DELAY_MS);
        return;
      }
      term = nextTerm;
      lastCursor = undefined;
      state = NOTHING;
      if (term) {
        search(TRANSCRIPT_SEARCH_DEBOUNCE_MS);
        return;
      }
      clearTimeout(timer);
      run += 1;
      isBusy = false;
      show(NOTHING);
    },
    loadMore,
    /** Repeats what failed. */
    retry() {
      if (state.cursor && state.matches.length > 0) void loadMore();
      else if (term) search(TRANSCRIPT_SEARCH_REFRESH_DELAY_MS);
    },
  };
}

/** The transcript has changed so much that its pages begin anew. */
const isStaleCursor = (error: unknown) => refusalOf(error).kind === "conflict";

/** A sentence that is found again keeps its place and takes its newest text. */
function mergeMatches(
  known: readonly TranscriptSearchMatch[],
  more: readonly TranscriptSearchMatch[],
): readonly TranscriptSearchMatch[] {
  const merged = new Map(known.map((match) => [match.id, match]));
  for (const match of more) merged.set(match.id, match);
  return [...merged.values()];
}
