import { useEffect, useEffectEvent } from "react";

/** Several events may tell of the same return. */
const ONE_RETURN_MS = 1000;

/**
 * Tells when the member turns to this window again, or the network is back: others may have changed meanwhile what it
 * shows, and some of it may be missing.
 */
export function useReturn(onReturn: () => void): void {
  const tell = useEffectEvent(onReturn);
  useEffect(() => {
    let last = Number.NEGATIVE_INFINITY;
    const notice = () => {
      const now = performance.now();
      if (document.visibilityState !== "visible" || now - last < ONE_RETURN_MS) return;
      last = now;
      tell();
    };
    window.addEventListener("focus", notice);
    window.addEventListener("online", notice);
    document.addEventListener("visibilitychange", notice);
    return () => {
      window.removeEventListener("focus", notice);
      window.removeEventListener("online", notice);
      document.removeEventListener("visibilitychange", notice);
    };
  }, []);
}
