import { clsx } from "clsx";
import { type ReactNode, useEffect, useMemo, useRef } from "react";
import { BodyLayer } from "../layers/body-layer";
import { tabStops } from "../layers/tab-stops";
import { useFloatingLayer } from "../layers/use-floating-layer";
import { useFocusBack } from "../layers/use-focus-back";
import { type PopoverPositionOptions, usePopoverPosition } from "./use-popover-position";

interface AnchoredPopoverProps extends Omit<PopoverPositionOptions, "keepsAnchorFree" | "matchAnchor"> {
  /** The element that opened it, or that holds what did */
  anchor: HTMLElement;
  id?: string;
  label: string;
  role?: "dialog" | "menu";
  /** Without it the content decides */
  width?: number | string;
  onClose: () => void;
  /** Without it Escape does the same as a press outside */
  onEscape?: () => void;
  className?: string;
  children: ReactNode;
}

/** The panel behind everything that is opened from a control: below it, or above where there is more room. */
export function AnchoredPopover({
  anchor,
  id,
  label,
  role = "dialog",
  width,
  onClose,
  onEscape = onClose,
  className,
  children,
  ...position
}: AnchoredPopoverProps) {
  const panel = useRef<HTMLDivElement>(null);
  const anchorRef = useMemo(() => ({ current: anchor }), [anchor]);
  const place = usePopoverPosition(true, anchorRef, panel, { keepsAnchorFree: true, ...position });

  const onKeyDown = useFloatingLayer(panel, {
    trigger: anchorRef,
    onEscape,
    onPressOutside: onClose,
    target: anchor.ownerDocument,
  });

  useEffect(() => {
    if (panel.current) firstControl(panel.current)?.focus({ preventScroll: true });
  }, []);

  useFocusBack(anchorRef);

  return (
    <BodyLayer target={anchor.ownerDocument}>
      {/* biome-ignore lint/a11y/noStaticElementInteractions: it always has a role */}
      <div
        ref={panel}
        id={id}
        {...{ role, "aria-label": label }}
        data-popover-panel={role === "dialog" ? "" : undefined}
        onKeyDown={onKeyDown}
        className={clsx(
          "fixed z-(--layer) w-max overflow-y-auto",
          role === "menu" ? "ui-menu" : "ui-popover",
          className,
        )}
        style={{ width, ...place }}
      >
        {children}
      </div>
    </BodyLayer>
  );
}

/** The marked control, else the choice that holds now, else the first. */
const firstControl = (panel: HTMLElement): HTMLElement | null | undefined =>
  panel.querySelector<HTMLElement>("[data-autofocus]") ??
  panel.querySelector<HTMLElement>('[aria-checked="true"]:not(:disabled, [aria-disabled="true"])') ??
  tabStops(panel).find((stop) => stop.ariaDisabled !== "true");
