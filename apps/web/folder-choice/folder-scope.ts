import { useEffect, useSyncExternalStore } from "react";

/** The folder that the page on screen is about, so that a new recording can start in it. */
let scope: string | null = null;
let publisher: symbol | null = null;
const subscribers = new Set<() => void>();

function setScope(folderId: string | null): void {
  if (scope === folderId) return;
  scope = folderId;
  for (const notify of [...subscribers]) notify();
}

/** The last component to publish decides; when it goes, no folder is left. */
export function usePublishFolderScope(folderId: string | null): void {
  useEffect(() => {
    const token = Symbol();
    publisher = token;
    setScope(folderId);
    return () => {
      if (publisher !== token) return;
      publisher = null;
      setScope(null);
    };
  }, [folderId]);
}

function subscribe(notify: () => void): () => void {
  subscribers.add(notify);
  return () => {
    subscribers.delete(notify);
  };
}

export const useFolderScope = (): string | null => useSyncExternalStore(subscribe, () => scope);
