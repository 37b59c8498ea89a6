import { clsx } from "clsx";
import { type ReactNode, type RefObject, useEffect, useRef, useState } from "react";
import { BodyLayer, usePopoverPosition } from "../../ui";

const OPEN_DELAY_MS = 150;

interface HoverTipProps {
  tip: ReactNode;
  side: "top" | "bottom";
  /** As wide as the row that the option stands in, and beside all of it */
  besideRow?: boolean;
  className?: string;
  children: ReactNode;
}

/** Explains a choice to those who look at it longer. Screen readers get the same text from the choice itself. */
export function HoverTip({ tip, side, besideRow = false, className, children }: HoverTipProps) {
  const option = useRef<HTMLDivElement>(null);
  const anchor = useRef<Element | null>(null);
  const [isOpen, setOpen] = useState(false);
  const opening = useRef<ReturnType<typeof setTimeout>>(undefined);

  const open = () => {
    clearTimeout(opening.current);
    opening.current = setTimeout(() => {
      anchor.current = besideRow ? (option.current?.parentElement ?? null) : option.current;
      setOpen(true);
    }, OPEN_DELAY_MS);
  };
  const close = () => {
    clearTimeout(opening.current);
    setOpen(false);
  };
  useEffect(() => () => clearTimeout(opening.current), []);

  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: the choice inside is the control
    <div
      ref={option}
      onPointerEnter={open}
      onPointerLeave={close}
      onFocus={open}
      onBlur={close}
      className={className}
    >
      {children}
      {isOpen && (
        <Tip anchor={anchor} side={side} matchAnchor={besideRow}>
          {tip}
        </Tip>
      )}
    </div>
  );
}

interface TipProps {
  anchor: RefObject<Element | null>;
  side: "top" | "bottom";
  matchAnchor: boolean;
  children: ReactNode;
}

function Tip({ anchor, side, matchAnchor, children }: TipProps) {
  const box = useRef<HTMLDivElement>(null);
  const style = usePopoverPosition(true, anchor, box, { side, align: "start", matchAnchor });
  return (
    <BodyLayer>
      <div
        ref={box}
        aria-hidden="true"
        className={clsx("ui-tip phrase pointer-events-none fixed z-50", !matchAnchor && "w-44")}
        style={style}
      >
        {children}
      </div>
    </BodyLayer>
  );
}
