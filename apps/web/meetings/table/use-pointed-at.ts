import { useEffect, useRef, useState } from "react";

/** Whoever hasn't moved for so long is reading, or gone. */
const RESTING_AFTER_MS = 30_000;

/** Whether somebody may be about to press something: spread `area` on the element around it. */
export function usePointedAt() {
  const [isPointedAt, setPointedAt] = useState(false);
  const resting = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(resting.current), []);
  const leave = () => {
    clearTimeout(resting.current);
    setPointedAt(false);
  };
  const area = {
    onPointerMove() {
      clearTimeout(resting.current);
      resting.current = setTimeout(leave, RESTING_AFTER_MS);
      setPointedAt(true);
    },
    onPointerLeave: leave,
  };
  return { isPointedAt, area };
}
