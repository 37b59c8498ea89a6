import { useCallback, useState } from "react";
import { readChoice, type StoredChoice, storeChoice } from "./stored-choice";

/** A choice that this computer keeps for the next time. Where nothing can be stored it holds while the page is open. */
export function useStoredState<Value>(
  choice: StoredChoice<Value>,
  whose = "",
): [value: Value, choose: (value: Value) => void] {
  const [value, setValue] = useState(() => readChoice(choice, whose));
  const choose = useCallback(
    (next: Value) => {
      setValue(next);
      storeChoice(choice, next, whose);
    },
    [choice, whose],
  );
  return [value, choose];
}
