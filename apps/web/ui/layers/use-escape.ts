import { useEffect, useEffectEvent } from "react";
import { isEscape } from "./open-layers";

/** For what stands beside the page: it hears of the key once no menu, no dialog and no field has taken it. */
export function useEscape(onEscape: (pressedIn: Element) => void): void {
  const tell = useEffectEvent(onEscape);
  useEffect(() => {
    const onKeyDown = (event: KeyboardEvent) => {
      if (isEscape(event) && !event.defaultPrevented && !event.repeat) tell(event.target as Element);
    };
    window.addEventListener("keydown", onKeyDown);
    return () => window.removeEventListener("keydown", onKeyDown);
  }, []);
}
