import { useEffect, useEffectEvent } from "react";

/** Two events may tell of the same return. */
const ONE_RETURN_MS = 1000;

/** Tells when the member turns to this window again: others may have changed meanwhile what it shows. */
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
    document.addEventListener("visibilitychange", notice);
    return () => {
      window.removeEventListener("focus", notice);
      document.removeEventListener("visibilitychange", notice);
    };
  }, []);
}
