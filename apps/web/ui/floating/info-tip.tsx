import { clsx } from "clsx";
import { type ReactNode, type RefObject, useEffect, useEffectEvent, useId, useRef, useState } from "react";
import { HelpIcon } from "../../icons";
import { BodyLayer } from "../layers/body-layer";
import { useFloatingLayer } from "../layers/use-floating-layer";
import { onAnchorMoved } from "./on-anchor-moved";
import { usePopoverPosition } from "./use-popover-position";

interface InfoTipProps {
  /** Names the button */
  label: string;
  /** The explanation */
  children: ReactNode;
  align?: "start" | "end";
  className?: string;
}

/** A question mark that explains a setting: shown while pointed at or focused, and kept by a click. */
export function InfoTip({ label, children, align = "start", className }: InfoTipProps) {
  const panelId = useId();
  const button = useRef<HTMLButtonElement>(null);
  const [isPointedAt, setPointedAt] = useState(false);
  const [hasFocus, setFocus] = useState(false);
  const [isPinned, setPinned] = useState(false);
  const isOpen = isPointedAt || hasFocus || isPinned;

  const close = () => {
    setPointedAt(false);
    setFocus(false);
    setPinned(false);
  };
  const hover = {
    onPointerEnter: () => setPointedAt(true),
    onPointerLeave: () => setPointedAt(false),
  };

  return (
    <>
      <button
        ref={button}
        type="button"
        aria-label={label}
        aria-expanded={isOpen}
        aria-describedby={isOpen ? panelId : undefined}
        className={clsx("ui-info-button", className)}
        onClick={() => (isPinned ? close() : setPinned(true))}
        onFocus={() => setFocus(true)}
        onBlur={() => setFocus(false)}
        {...hover}
      >
        <HelpIcon />
      </button>
      {isOpen && (
        <InfoPanel id={panelId} button={button} align={align} onClose={close} {...hover}>
          {children}
        </InfoPanel>
      )}
    </>
  );
}

interface InfoPanelProps {
  id: string;
  button: RefObject<HTMLButtonElement | null>;
  align: "start" | "end";
  onClose: () => void;
  onPointerEnter: () => void;
  onPointerLeave: () => void;
  children: ReactNode;
}

function InfoPanel({ id, button, align, onClose, children, ...hover }: InfoPanelProps) {
  const panel = useRef<HTMLDivElement>(null);
  const place = usePopoverPosition(true, button, panel, { align, keepsAnchorFree: true });

  useFloatingLayer(panel, { trigger: button, onEscape: onClose, onPressOutside: onClose });
  const closeOnScroll = useEffectEvent(onClose);
  useEffect(
    () => (button.current ? onAnchorMoved(button.current, () => closeOnScroll()) : undefined),
    [button],
  );

  return (
    <BodyLayer>
      <div
        ref={panel}
        id={id}
        role="tooltip"
        className="ui-info-panel fixed z-(--layer) w-72"
        style={place}
        {...hover}
      >
        {children}
      </div>
    </BodyLayer>
  );
}
