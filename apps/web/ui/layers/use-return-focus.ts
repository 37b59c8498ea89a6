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
    if (currentTarget.contains(relatedTarget)) return;
    // It comes from nowhere when a control in here has gone: who had it before that still counts.
    if (relatedTarget || !giveBack.current) giveBack.current = rememberFocus(relatedTarget ?? target);
  };
}
