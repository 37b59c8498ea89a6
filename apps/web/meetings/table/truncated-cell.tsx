import type { FocusEvent, PointerEvent, ReactNode } from "react";
import { spokenLanguage } from "../../lib/spoken-language";
import { useTooltip, WholeWords } from "../../ui";

const isCut = (line: Element): boolean =>
  [line, ...line.querySelectorAll(".truncate, .line-clamp-2")].some(
    (part) => part.scrollWidth > part.clientWidth || part.scrollHeight > part.clientHeight,
  );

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

/** As much as a row has room for, with the whole text for whoever points at it. */
export function TruncatedCell({ value }: { value: string }) {
  const { trigger, bubble } = useFullText(value);
  return (
    <>
      <span lang={spokenLanguage(value)} className="line-clamp-2 [word-break:auto-phrase]" {...trigger}>
        <WholeWords>{value}</WholeWords>
      </span>
      {bubble}
    </>
  );
}

/** A short form whose long form says more. */
export function ShortenedCell({ value, full }: { value: string; full: string }) {
  const { trigger, bubble } = useTooltip(full);
  return (
    <>
      {/* May use the gap to the next column: a date reads wrong without its last figure. */}
      <span className="num -mr-2 block truncate" {...trigger}>
        {value}
      </span>
      {bubble}
    </>
  );
}
