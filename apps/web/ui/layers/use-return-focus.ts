import { type FocusEvent, useEffect, useRef } from "react";
import { rememberFocus } from "./remember-focus";

/** For what goes while it has the focus, like a notice whose button was pressed: the control before gets it back. */
export function useReturnFocus() {
  const giveBack = useRef<() => void>(undefined);
  useEffect(
    () => () => {
      if (document.activeElement === document.body) giveBack.current?.();
    },
    [],
  );
  return ({ currentTarget, target, relatedTarget }: FocusEvent) => {
    if (!currentTarget.contains(relatedTarget)) giveBack.current = rememberFocus(relatedTarget ?? target);
  };
}
