import { type ReactNode, useState } from "react";
import { AnchoredPopover } from "./anchored-popover";

interface PopoverProps {
  open: boolean;
  onClose: () => void;
  /** Names the panel */
  label: string;
  trigger: ReactNode;
  children: ReactNode;
  width?: number | string;
  /** Whether the panel starts at the trigger's left edge or ends at its right one */
  placement?: "start" | "edge-safe";
  contentOverflow?: "scroll" | "visible";
}

/** A panel above its trigger, inside the page's main area: with little room it scrolls, and never turns below. */
export function Popover({
  open,
  trigger,
  width = 320,
  placement = "start",
  contentOverflow = "scroll",
  ...panel
}: PopoverProps) {
  const [anchor, setAnchor] = useState<HTMLElement | null>(null);
  return (
    <>
      <span ref={setAnchor} className="inline-flex">
        {trigger}
      </span>
      {open && anchor && (
        <AnchoredPopover
          anchor={anchor}
          width={width}
          side="top"
          align={placement === "start" ? "start" : "end"}
          gap={8}
          keepsSide
          within="main"
          className={contentOverflow === "visible" ? "overflow-visible" : undefined}
          {...panel}
        />
      )}
    </>
  );
}
