import type { ApiClient } from "@rurove/api-client/create-client";
import { loadAccountProfile } from "./account-profile";

/** What a member has typed and not saved yet. */
export interface KeptDraft<Draft> {
  read(): Promise<Draft | undefined>;
  /** Null forgets it. */
  write(draft: Draft | null): void;
}

const STORE = "edits";
let database: Promise<IDBDatabase> | null = null;

function openDatabase(): Promise<IDBDatabase> {
  database ??= new Promise((resolve, reject) => {
    const request = indexedDB.open("rurove.minutes", 1);
    request.onupgradeneeded = () => request.result.createObjectStore(STORE);
    request.onsuccess = () => resolve(request.result);
    request.onerror = () => reject(request.error);
  });
  // The next to ask tries again.
  database.catch(() => {
    database = null;
  });
  return database;
}

/**
 * Keeps a draft on this computer: it outlives a lost session, a crash, a power cut and a closed window. Nobody but its
 * member gets it back. `subject` says what it belongs to.
 */
export function createKeptDraft<Draft>(client: ApiClient, subject: string): KeptDraft<Draft> {
  async function ask(
    mode: IDBTransactionMode,
    question: (store: IDBObjectStore, key: string) => IDBRequest,
  ): Promise<Draft | undefined> {
    try {
      const key = `${(await loadAccountProfile(client)).user_id}/${subject}`;
      const request = question((await openDatabase()).transaction(STORE, mode).objectStore(STORE), key);
      return await new Promise((resolve, reject) => {
        request.onsuccess = () => resolve(request.result);
        request.onerror = () => reject(request.error);
      });
    } catch {
      // Without storage a draft lives as long as its page.
      return undefined;
    }
  }
  return {
    read: () => ask("readonly", (store, key) => store.get(key)),
    write: (draft) =>
      void ask("readwrite", (store, key) => (draft === null ? store.delete(key) : store.put(draft, key))),
  };
}
