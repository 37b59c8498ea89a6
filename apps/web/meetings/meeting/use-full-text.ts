import type { FocusEvent, PointerEvent, ReactNode } from "react";
import { useTooltip } from "../../ui";

const isCut = ({ scrollWidth, clientWidth }: Element): boolean => scrollWidth > clientWidth;

/** Shows the whole of a text that its line cuts off, to whoever points at it or focuses it. */
export function useFullText(text: ReactNode) {
  const { trigger, bubble } = useTooltip(text);
  return {
    bubble,
    trigger: {
      ...trigger,
      onPointerEnter: (event: PointerEvent) => isCut(event.currentTarget) && trigger.onPointerEnter(event),
      onFocus: (event: FocusEvent) => isCut(event.currentTarget) && trigger.onFocus(event),
    },
  };
}
