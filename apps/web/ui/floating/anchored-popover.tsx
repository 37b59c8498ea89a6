import { type ReactNode, useEffect, useMemo, useRef } from "react";
import { BodyLayer } from "../layers/body-layer";
import { tabStops } from "../layers/tab-stops";
import { useFloatingLayer } from "../layers/use-floating-layer";
import { usePopoverPosition } from "./use-popover-position";

interface AnchoredPopoverProps {
  /** The element that opened it */
  anchor: HTMLElement;
  label: string;
  role?: "dialog" | "menu";
  /** In px; without it the content decides */
  width?: number;
  /** Where it opens if it fits there */
  side?: "bottom" | "top";
  onClose: () => void;
  children: ReactNode;
}

/** A panel below its trigger, or above it where there is more room. Mounted is open. */
export function AnchoredPopover({
  anchor,
  label,
  role = "dialog",
  width,
  side,
  onClose,
  children,
}: AnchoredPopoverProps) {
  const panel = useRef<HTMLDivElement>(null);
  const anchorRef = useMemo(() => ({ current: anchor }), [anchor]);
  const place = usePopoverPosition(true, anchorRef, panel, { side });

  const onKeyDown = useFloatingLayer(panel, {
    trigger: anchorRef,
    onEscape: onClose,
    onPressOutside: onClose,
    target: anchor.ownerDocument,
  });

  // What is hidden until it has its place cannot take the focus.
  const isPlaced = place.visibility !== "hidden";
  useEffect(() => {
    const box = panel.current;
    if (!isPlaced || !box) return;
    (box.querySelector<HTMLElement>("[data-autofocus]") ?? tabStops(box)[0])?.focus({ preventScroll: true });
    return () => {
      if (anchor.isConnected) anchor.focus({ preventScroll: true });
    };
  }, [anchor, isPlaced]);

  return (
    <BodyLayer target={anchor.ownerDocument}>
      {/* biome-ignore lint/a11y/noStaticElementInteractions: it always has a role */}
      <div
        ref={panel}
        {...{ role, "aria-label": label }}
        onKeyDown={onKeyDown}
        className="ui-popover fixed z-50 overflow-y-auto"
        style={{ width, ...place }}
      >
        {children}
      </div>
    </BodyLayer>
  );
}
