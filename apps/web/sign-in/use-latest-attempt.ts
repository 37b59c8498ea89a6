import { useCallback, useEffect, useRef } from "react";

/** Begins an attempt and answers with its test: false once a newer one began or the screen is gone. */
export function useLatestAttempt(): () => () => boolean {
  const latest = useRef(0);
  useEffect(
    () => () => {
      latest.current++;
    },
    [],
  );
  return useCallback(() => {
    const attempt = ++latest.current;
    return () => attempt === latest.current;
  }, []);
}
