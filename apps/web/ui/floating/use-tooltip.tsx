import {
  type FocusEvent,
  type PointerEvent,
  type ReactNode,
  useCallback,
  useEffect,
  useEffectEvent,
  useId,
  useLayoutEffect,
  useMemo,
  useRef,
  useState,
} from "react";
import { BodyLayer } from "../layers/body-layer";
import { onAnchorMoved } from "./on-anchor-moved";
import { usePopoverPosition } from "./use-popover-position";

const TOOLTIP_OPEN_DELAY_MS = 300;
/** The arrow keeps clear of the bubble's round corners */
const ARROW_INSET_PX = 22;

/** Closes the bubble that is open: the page shows one at a time. */
let closeOpenBubble: (() => void) | null = null;

interface TooltipOptions {
  disabled?: boolean;
  /** Leaves free what stands above and below, such as the other entries of a menu */
  beside?: boolean;
}

/** Gives any trigger a bubble: spread `trigger` on it, and render `bubble` beside it. */
export function useTooltip(content: ReactNode, { disabled = false, beside = false }: TooltipOptions = {}) {
  const id = useId();
  const [anchor, setAnchor] = useState<Element | null>(null);
  const pending = useRef<ReturnType<typeof setTimeout>>(undefined);

  const request = useCallback((next: Element | null, delay = 0) => {
    clearTimeout(pending.current);
    if (delay === 0) setAnchor(next);
    else pending.current = setTimeout(() => setAnchor(next), delay);
  }, []);
  const close = useCallback(() => request(null), [request]);

  useEffect(() => {
    if (disabled) close();
  }, [disabled, close]);
  useEffect(() => () => clearTimeout(pending.current), []);

  const trigger = {
    onPointerEnter: ({ pointerType, currentTarget }: PointerEvent) => {
      if (!disabled && pointerType !== "touch") request(currentTarget, anchor ? 0 : TOOLTIP_OPEN_DELAY_MS);
    },
    onFocus: ({ target, currentTarget }: FocusEvent) => {
      if (!disabled && target.matches(":focus-visible")) request(currentTarget);
    },
    onPointerLeave: close,
    onPointerDown: close,
    onBlur: close,
  };

  const isShown = anchor !== null && !disabled;
  return {
    trigger,
    describedBy: isShown ? id : undefined,
    bubble: isShown && (
      <Bubble id={id} anchor={anchor} beside={beside} onClose={close}>
        {content}
      </Bubble>
    ),
  };
}

interface BubbleProps {
  id: string;
  anchor: Element;
  beside: boolean;
  onClose: () => void;
  children: ReactNode;
}

const BELOW = { align: "start", gap: 0 } as const;
const BESIDE = { side: "left", align: "center", gap: 6, keepsAnchorFree: true } as const;

function Bubble({ id, anchor, beside, onClose, children }: BubbleProps) {
  const bubble = useRef<HTMLDivElement>(null);
  const anchorRef = useMemo(() => ({ current: anchor }), [anchor]);
  const place = usePopoverPosition(true, anchorRef, bubble, beside ? BESIDE : BELOW);

  useLayoutEffect(() => {
    const element = bubble.current;
    if (!element || typeof place.left !== "number") return;
    const { left, top, height } = anchor.getBoundingClientRect();
    if (beside) {
      element.style.setProperty("--arrow", `${top + height / 2 - Number(place.top)}px`);
      element.dataset.side = place.left < left ? "left" : "right";
      return;
    }
    const arrow = Math.min(left + ARROW_INSET_PX - place.left, element.offsetWidth - ARROW_INSET_PX);
    element.style.setProperty("--arrow", `${Math.max(ARROW_INSET_PX, arrow)}px`);
    element.dataset.side = Number(place.top) < top ? "top" : "bottom";
  }, [anchor, place, beside]);

  const close = useEffectEvent(onClose);
  useEffect(() => {
    const closeThis = () => close();
    closeOpenBubble?.();
    closeOpenBubble = closeThis;

    const onKeyDown = (event: KeyboardEvent) => {
      if (event.key === "Escape") closeThis();
    };
    const stop = onAnchorMoved(anchor, closeThis);
    window.addEventListener("keydown", onKeyDown, true);
    return () => {
      if (closeOpenBubble === closeThis) closeOpenBubble = null;
      stop();
      window.removeEventListener("keydown", onKeyDown, true);
    };
  }, [anchor]);

  return (
    <BodyLayer>
      <div ref={bubble} id={id} role="tooltip" className="ui-bubble fixed z-(--layer)" style={place}>
        <div className="phrase">{children}</div>
      </div>
    </BodyLayer>
  );
}
