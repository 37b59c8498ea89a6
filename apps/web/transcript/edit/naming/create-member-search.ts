import type { AskingClient } from "@rurove/api-client/create-client";
import { listSpeakerNameOptions, type MemberOption } from "@rurove/api-client/resources/transcript";
import { createStore } from "../../../lib/store";
import { topMemberPicks } from "./member-picks";

const SPEAKER_OPTIONS_PAGE = 50;
const SPEAKER_SEARCH_DEBOUNCE_MS = 200;

export interface FoundMembers {
  /** Null before the first answer */
  options: {
    me: MemberOption | null;
    users: readonly MemberOption[];
    next: string | null;
    total: number;
  } | null;
  /** The words that were answered last, even if by a failure */
  answered: string | null;
  /** Everybody, as soon as one answer held them all */
  everybody: readonly MemberOption[] | null;
}

/** The members who may have spoken. What was found stays until the next words are answered. */
export function createMemberSearch(client: AskingClient, sessionId: string) {
  const store = createStore<FoundMembers>({ options: null, answered: null, everybody: null });
  const ids = topMemberPicks();
  let query = "";
  /** The words that the listed members were found by: their next page belongs to no others. */
  let listed = "";
  let request = 0;
  let timer: ReturnType<typeof setTimeout> | undefined;
  let isLoadingMore = false;

  const ask = async (current: number) => {
    const q = query;
    try {
      const { me, users, next_cursor, total } = await listSpeakerNameOptions(client, sessionId, {
        q,
        limit: SPEAKER_OPTIONS_PAGE,
        ids,
      });
      if (current !== request) return;
      listed = q;
      const isAll = q === "" && next_cursor === null;
      store.set({
        options: { me, users, next: next_cursor, total },
        answered: q,
        ...(isAll && { everybody: me ? [me, ...users] : users }),
      });
    } catch {
      // A new name can be given without the list.
      if (current === request) store.set({ answered: q });
    }
  };
  const begin = (delay: number) => {
    clearTimeout(timer);
    request += 1;
    isLoadingMore = false;
    timer = setTimeout(ask, delay, request);
  };
  begin(0);

  return {
    ...store,
    search(words: string) {
      if (words === query) return;
      query = words;
      begin(SPEAKER_SEARCH_DEBOUNCE_MS);
    },
    async loadMore() {
      const { options } = store.getState();
      if (!options?.next || isLoadingMore) return;
      const current = request;
      isLoadingMore = true;
      try {
        const page = await listSpeakerNameOptions(client, sessionId, {
          q: listed,
          cursor: options.next,
          limit: SPEAKER_OPTIONS_PAGE,
          ids,
        });
        if (current !== request || options !== store.getState().options) return;
        const known = new Set(options.users.map(({ id }) => id));
        const users = [...options.users, ...page.users.filter(({ id }) => !known.has(id))];
        store.set({ options: { ...options, users, next: page.next_cursor } });
      } catch {
        // The row that asks for more is still there.
      } finally {
        if (current === request) isLoadingMore = false;
      }
    },
    dispose() {
      clearTimeout(timer);
      request += 1;
    },
  };
}
