import { useCallback, useState } from "react";
import { readStoredText, storeText } from "./stored-text";

/**
 * A choice that this computer keeps for the next time. Whatever is stored passes through `read`; where nothing can be
 * stored the choice holds while the page is open.
 */
export function useStoredState<T>(
  key: string,
  read: (stored: string | null) => T,
  write: (value: T) => string = String,
): [value: T, choose: (value: T) => void] {
  const [value, setValue] = useState(() => read(readStoredText(key)));
  const choose = useCallback(
    (next: T) => {
      setValue(next);
      storeText(key, write(next));
    },
    [key, write],
  );
  return [value, choose];
}
