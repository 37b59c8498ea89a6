import { useEffect, useRef } from "react";

/** For the heading of what takes the place of a pressed button: the focus has gone with that, and goes on from here. */
export function useLostFocus() {
  const heading = useRef<HTMLHeadingElement>(null);
  useEffect(() => {
    if (document.activeElement === document.body) heading.current?.focus();
  }, []);
  return heading;
}
