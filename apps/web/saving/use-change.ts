import { useRef, useState } from "react";
import { useIsHere } from "../lib/use-is-here";
import { isPageLeft } from "../navigation/page-on-screen";
import { type Change, sendChange } from "./send-change";

/** One change after the other that a part of a page asks for. It goes on when that part has gone. */
export function useChange() {
  const isHere = useIsHere();
  const [isBusy, setBusy] = useState(false);
  const [error, setError] = useState<unknown>(null);
  /** A second press may come before the button is drawn busy. */
  const isRunning = useRef(false);
  return {
    isBusy,
    /** Why the last one was refused */
    error,
    forgetError: () => setError(null),
    /** Null when it was refused, when another one is under way, and when nobody is here any more to go on. */
    async run<Result>(change: Change<Result>): Promise<{ result: Result } | null> {
      if (isRunning.current) return null;
      isRunning.current = true;
      setBusy(true);
      setError(null);
      try {
        const result = await sendChange(change, isHere);
        return isHere() && !isPageLeft() ? { result } : null;
      } catch (refused) {
        setError(refused);
        return null;
      } finally {
        isRunning.current = false;
        setBusy(false);
      }
    },
  };
}
