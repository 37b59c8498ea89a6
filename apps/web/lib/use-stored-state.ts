import { useCallback, useState } from "react";

/**
 * A choice that this computer keeps for the next time. Whatever is stored passes through `read`; where nothing can be
 * stored the choice holds while the page is open.
 */
export function useStoredState<T>(
  key: string,
  read: (stored: string | null) => T,
  write: (value: T) => string = String,
): [value: T, choose: (value: T) => void] {
  const [value, setValue] = useState(() => read(storedText(key)));
  const choose = useCallback(
    (next: T) => {
      setValue(next);
      try {
        localStorage.setItem(key, write(next));
      } catch {
        // See above.
      }
    },
    [key, write],
  );
  return [value, choose];
}

function storedText(key: string): string | null {
  try {
    return localStorage.getItem(key);
  } catch {
    return null;
  }
}
