import { useEffect, useRef } from "react";

/**
 * For the heading of what takes the place of a pressed button: the focus has gone with that, and goes on from here. A
 * heading that stays while the rest changes gives `stage`, which then changes too.
 */
export function useLostFocus(stage?: unknown) {
  const heading = useRef<HTMLHeadingElement>(null);
  // biome-ignore lint/correctness/useExhaustiveDependencies: each stage takes other buttons away
  useEffect(() => {
    if (document.activeElement === document.body) heading.current?.focus();
  }, [stage]);
  return heading;
}
