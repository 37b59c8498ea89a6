import { SEARCH_MAX_LENGTH } from "@rurove/api-client/resources/search";
import type { TranscriptSearchMatch } from "@rurove/api-client/resources/transcript";
import {
  type RefObject,
  useDeferredValue,
  useEffect,
  useId,
  useLayoutEffect,
  useMemo,
  useRef,
  useState,
  useSyncExternalStore,
} from "react";
import { storedSwitch } from "../../lib/stored-choice";
import { useStoredState } from "../../lib/use-stored-state";
import { createRemoteSearch, type RemoteTranscript } from "./create-remote-search";
import { findLocalMatches } from "./local-matches";
import { beforeSplit } from "./search-snippet";

export const SEARCH_PAGE_SIZE = 30;

type Matches = readonly TranscriptSearchMatch[];

export type TranscriptSearchSource =
  | {
      kind: "local";
      /** Keep the same list while nothing in it has changed. */
      segments: Matches;
      /** The page holds all of the transcript. */
      complete: boolean;
    }
  | ({ kind: "remote" } & RemoteTranscript);

interface TranscriptSearchOptions {
  /** What is searched. Another transcript begins with a closed, empty search. */
  scopeKey: string;
  source: TranscriptSearchSource;
  /** Pages of one group remember together whether the results are listed. */
  listGroup?: string;
}

/** One search in one transcript, as the trigger, the bar, the box and the list of results share it. */
export interface TranscriptSearchView {
  open: boolean;
  setOpen(open: boolean): void;
  query: string;
  setQuery(query: string): void;
  /** What is marked in the transcript; that takes longer than a key, so it may follow what is typed. */
  highlight: string;
  /** As many as are listed */
  matches: Matches;
  /** All that can be gone to without asking the service */
  known: Matches;
  /** Undefined while only the service knows it */
  total: number | undefined;
  selectedId: string | null;
  select(match: TranscriptSearchMatch): void;
  /** Gives the focus back to the trigger. */
  close(): void;
  retry(): void;
  /** All matches so far with the next page, or null when it can't be had */
  loadMore(): Promise<Matches | null>;
  panelId: string;
  listId: string;
  triggerRef: RefObject<HTMLButtonElement | null>;
  inputRef: RefObject<HTMLInputElement | null>;
  /** The trigger takes the focus as soon as it is there again. */
  refocusTrigger: RefObject<boolean>;
  listOpen: boolean;
  setListOpen(open: boolean): void;
  loading: boolean;
  loadingHistory: boolean;
  loadingMore: boolean;
  error: boolean;
  more: boolean;
}

const NOTHING: Matches = [];

export const openSearchList = storedSwitch("dk.transcriptSearch.list.", false, { on: "open", off: "folded" });

const beginScope = (key: string) => ({
  key,
  open: false,
  query: "",
  selectedId: null as string | null,
  limit: SEARCH_PAGE_SIZE,
  remote: createRemoteSearch(),
});

export function useTranscriptSearch({
  scopeKey,
  source,
  listGroup = "shared",
}: TranscriptSearchOptions): TranscriptSearchView {
  const [scope, setScope] = useState(() => beginScope(scopeKey));
  if (scope.key !== scopeKey) setScope(beginScope(scopeKey));
  const { open, query, limit, remote } = scope;
  const change = (next: Partial<typeof scope>) =>
    setScope((now) => (now.key === scope.key ? { ...now, ...next } : now));

  const [listOpen, setListOpen] = useStoredState(openSearchList, listGroup);
  const panelId = useId();
  const listId = useId();
  const triggerRef = useRef<HTMLButtonElement>(null);
  const inputRef = useRef<HTMLInputElement>(null);
  const refocusTrigger = useRef(false);

  const term = open ? query.trim() : "";
  const isLocal = source.kind === "local";
  const isWhole = isLocal && source.complete;

  // In the same drawing, so that nobody sees the old results beside new words.
  useLayoutEffect(() => remote.follow(isLocal ? "" : term, isLocal ? null : source));
  useEffect(() => () => remote.follow("", null), [remote]);
  const found = useSyncExternalStore(remote.subscribe, remote.getSnapshot);

  const highlight = useDeferredValue(open ? query : "");

  const segments = isWhole ? source.segments : NOTHING;
  const here = useMemo(() => findLocalMatches(segments, term), [segments, term]);
  const chosen = isLocal ? here.findIndex(({ id }) => id === scope.selectedId) : -1;
  const shownCount = Math.max(limit, chosen + 1);
  const shown = useMemo(() => here.slice(0, shownCount), [here, shownCount]);

  const setOpen = (next: boolean) => change({ open: next, ...(!next && { limit: SEARCH_PAGE_SIZE }) });

  return {
    open,
    setOpen,
    query,
    setQuery(text) {
      const next = text.slice(0, beforeSplit(text, SEARCH_MAX_LENGTH));
      const isSameTerm = next.trim() === query.trim();
      change({ query: next, selectedId: null, ...(!isSameTerm && { limit: SEARCH_PAGE_SIZE }) });
    },
    highlight,
    matches: isLocal ? shown : found.matches,
    known: isLocal ? here : found.matches,
    total: isWhole ? here.length : undefined,
    selectedId: isLocal && open && chosen < 0 ? null : scope.selectedId,
    select: ({ id }) => change({ selectedId: id }),
    close() {
      refocusTrigger.current = true;
      setOpen(false);
      triggerRef.current?.focus({ preventScroll: true });
    },
    retry: remote.retry,
    async loadMore() {
      if (!isLocal) return remote.loadMore();
      change({ limit: shownCount + SEARCH_PAGE_SIZE });
      return here.slice(0, shownCount + SEARCH_PAGE_SIZE);
    },
    panelId,
    listId,
    triggerRef,
    inputRef,
    refocusTrigger,
    listOpen,
    setListOpen,
    loading: term !== "" && (isLocal ? !source.complete : found.loading),
    loadingHistory: isLocal && !source.complete,
    loadingMore: found.loadingMore,
    error: found.error,
    more: isLocal ? here.length > shownCount : found.cursor !== null,
  };
}
