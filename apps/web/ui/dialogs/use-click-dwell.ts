import { useEffect, useRef } from "react";

/** As long as the second press of a double tap may take */
const DWELL_MS = 400;

/** For what rises under the finger that has opened it: tells a press that is meant from the rest of the one before. */
export function useClickDwell(): () => boolean {
  const since = useRef(Number.POSITIVE_INFINITY);
  useEffect(() => {
    since.current = performance.now();
  }, []);
  return () => performance.now() - since.current >= DWELL_MS;
}
