import type { MinutesEdit } from "./minutes-edit";

/** What somebody has typed and not saved yet, with the version that it belongs to. */
export interface KeptEdit {
  version: number;
  revision: number;
  edit: MinutesEdit;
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

async function ask<Value>(
  mode: IDBTransactionMode,
  question: (store: IDBObjectStore) => IDBRequest<Value>,
): Promise<Value | undefined> {
  try {
    const store = (await openDatabase()).transaction(STORE, mode).objectStore(STORE);
    const request = question(store);
    return await new Promise((resolve, reject) => {
      request.onsuccess = () => resolve(request.result);
      request.onerror = () => reject(request.error);
    });
  } catch {
    // Without storage an edit lives as long as its page.
    return undefined;
  }
}

/** Outlives a crash, a power cut and a closed window. Nobody but its member gets it back. */
export const keptEdits = {
  read: (key: string) => ask<KeptEdit | undefined>("readonly", (store) => store.get(key)),
  write: (key: string, kept: KeptEdit) => ask("readwrite", (store) => store.put(kept, key)),
  remove: (key: string) => ask("readwrite", (store) => store.delete(key)),
};
