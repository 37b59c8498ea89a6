import { type ReactNode, useRef } from "react";
import { ScrollEdgeShades, useScrollEdges } from "../../ui";

interface ChipStripProps {
  /** Names the group */
  label: string;
  /** The pressed chip; another one scrolls into view */
  value: string;
  /** Stands beside the chips, like the button that opens the filters */
  tools?: ReactNode;
  /** Chip elements */
  children: ReactNode;
}

/** What phones have in place of tabs: it stays at the top of the page, and only the chips scroll. */
export function ChipStrip({ label, value, tools, children }: ChipStripProps) {
  const strip = useRef<HTMLFieldSetElement>(null);
  const { start, end, onScroll } = useScrollEdges(strip, value);
  return (
    <div className="sticky top-0 z-2 flex items-center bg-canvas pt-0.5 pr-1.5 pb-2">
      <div className="relative min-w-0 flex-1">
        <fieldset
          ref={strip}
          aria-label={label}
          onScroll={onScroll}
          className="flex min-w-0 gap-1.5 overflow-x-auto py-0.5 pr-5 pl-4 [scrollbar-width:none]"
        >
          {children}
        </fieldset>
        <ScrollEdgeShades start={start} end={end} tone="canvas" />
      </div>
      {tools}
    </div>
  );
}
