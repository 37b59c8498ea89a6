import { type ReactNode, type RefObject, useEffect, useRef, useState } from "react";
import { BodyLayer, usePopoverPosition } from "../../ui";

const OPEN_DELAY_MS = 150;

interface HoverTipProps {
  tip: ReactNode;
  side: "top" | "bottom";
  className?: string;
  children: ReactNode;
}

/**
 * Explains a choice to those who look at it longer, as wide as the row of all choices and beside it. Screen readers get
 * the same text from the choice itself.
 */
export function HoverTip({ tip, side, className, children }: HoverTipProps) {
  const option = useRef<HTMLDivElement>(null);
  const anchor = useRef<Element | null>(null);
  const [isOpen, setOpen] = useState(false);
  const opening = useRef<ReturnType<typeof setTimeout>>(undefined);

  const open = () => {
    clearTimeout(opening.current);
    opening.current = setTimeout(() => {
      anchor.current = option.current?.parentElement ?? null;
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
        <Tip anchor={anchor} side={side}>
          {tip}
        </Tip>
      )}
    </div>
  );
}

interface TipProps {
  anchor: RefObject<Element | null>;
  side: "top" | "bottom";
  children: ReactNode;
}

function Tip({ anchor, side, children }: TipProps) {
  const box = useRef<HTMLDivElement>(null);
  const style = usePopoverPosition(true, anchor, box, { side, align: "start", matchAnchor: true });
  return (
    <BodyLayer>
      <div
        ref={box}
        aria-hidden="true"
        className="ui-tip phrase pointer-events-none fixed z-50"
        style={style}
      >
        {children}
      </div>
    </BodyLayer>
  );
}
