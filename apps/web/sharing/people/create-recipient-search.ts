import type { AskingClient } from "@rurove/api-client/create-client";
import { listShareRecipientOptions } from "@rurove/api-client/resources/shares";
import type { MemberOption } from "@rurove/api-client/resources/transcript";
import { createStore } from "../../lib/store";

const PAUSE_MS = 250;
const PAGE_SIZE = 50;
/** To find the names of people who were chosen earlier */
const MAX_PAGES = 10;

interface FoundRecipients {
  users: readonly MemberOption[];
  next: string | null;
  isLoading: boolean;
  hasFailed: boolean;
  /** Everybody whose name has turned up, by id */
  known: Readonly<Record<string, MemberOption>>;
}

const NOBODY = { users: [], next: null, isLoading: false, hasFailed: false };

/** The members with whom a meeting can be shared. */
export function createRecipientSearch(client: AskingClient, sessionId: string) {
  const store = createStore<FoundRecipients>({ ...NOBODY, known: {} });
  const lookedUp = new Set<string>();
  let search = 0;
  let words = "";
  let timer: ReturnType<typeof setTimeout> | undefined;
  let isDisposed = false;

  const withKnown = (users: readonly MemberOption[]) => ({
    ...store.getState().known,
    ...Object.fromEntries(users.map((user) => [user.id, user])),
  });

  async function load(own: number, cursor?: string): Promise<void> {
    store.set({ isLoading: true, hasFailed: false });
    try {
      const options = { q: words, cursor, limit: PAGE_SIZE };
      const { users: found, next_cursor } = await listShareRecipientOptions(client, sessionId, options);
      if (own !== search) return;
      const users = cursor ? store.getState().users : [];
      const listed = new Set(users.map(({ id }) => id));
      store.set({
        users: [...users, ...found.filter(({ id }) => !listed.has(id))],
        next: next_cursor,
        isLoading: false,
        known: withKnown(found),
      });
    } catch {
      if (own === search) store.set({ isLoading: false, hasFailed: true });
    }
  }

  const end = () => {
    clearTimeout(timer);
    search++;
    store.set(NOBODY);
  };

  return {
    ...store,
    /** What was found before goes at once. */
    search(text: string): void {
      end();
      words = text.trim();
      store.set({ isLoading: true });
      timer = setTimeout(load, PAUSE_MS, search);
    },
    loadMore(): void {
      const { next, isLoading } = store.getState();
      if (next && !isLoading) void load(search, next);
    },
    end,
    /** The share knows only the ids of those who were chosen earlier. */
    async lookUp(ids: readonly string[]): Promise<void> {
      const isMissing = (id: string) => !store.getState().known[id];
      const missing = ids.filter((id) => isMissing(id) && !lookedUp.has(id));
      for (const id of missing) lookedUp.add(id);
      let cursor: string | undefined;
      try {
        for (let page = 0; page < MAX_PAGES && missing.some(isMissing) && !isDisposed; page++) {
          const options = { cursor, limit: PAGE_SIZE };
          const { users, next_cursor } = await listShareRecipientOptions(client, sessionId, options);
          store.set({ known: withKnown(users) });
          if (!next_cursor) return;
          cursor = next_cursor;
        }
      } catch {
        // They are shown without their names.
      }
    },
    open(): () => void {
      isDisposed = false;
      return () => {
        isDisposed = true;
        end();
      };
    },
  };
}
