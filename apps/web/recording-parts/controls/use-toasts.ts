import { type ReactNode, useCallback, useRef, useState } from "react";

export interface LiveToast {
  id: number;
  text: string;
  tone: "info" | "danger";
  /** What can be done about it; it waits for those who are reaching for it */
  action?: ReactNode;
}

const MOST_AT_ONCE = 3;

/** The short messages of a running recording. They go by themselves. */
export function useToasts() {
  const [toasts, setToasts] = useState<readonly LiveToast[]>([]);
  const lastId = useRef(0);

  const push = useCallback((text: string, tone: LiveToast["tone"] = "info", action?: ReactNode): number => {
    const id = ++lastId.current;
    // Who presses a switch to and fro reads once what that does.
    const others = (shown: readonly LiveToast[]) => shown.filter((toast) => toast.text !== text);
    setToasts((shown) => [...others(shown), { id, text, tone, action }].slice(-MOST_AT_ONCE));
    return id;
  }, []);
  const dismiss = useCallback(
    (id: number) => setToasts((shown) => shown.filter((toast) => toast.id !== id)),
    [],
  );
  return { toasts, push, dismiss };
}
