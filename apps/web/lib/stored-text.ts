/** Where nothing can be stored, nothing is remembered; even asking for the storage may fail there. */
export const textStore = (storage: () => Storage) => ({
  read(key: string): string | null {
    try {
      return storage().getItem(key);
    } catch {
      return null;
    }
  },
  /** Null forgets it. */
  store(key: string, text: string | null): void {
    try {
      if (text === null) storage().removeItem(key);
      else storage().setItem(key, text);
    } catch {
      // See above.
    }
  },
});

/** What a window remembers until it is closed: it outlives a reload, but no version. */
export const { read: readSessionText, store: storeSessionText } = textStore(() => sessionStorage);
