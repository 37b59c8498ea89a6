import {
  type KeyboardEvent,
  type ReactNode,
  type RefObject,
  useEffect,
  useLayoutEffect,
  useRef,
  useState,
} from "react";
import { BodyLayer } from "../layers/body-layer";
import { escapeTopLayer, isEscape } from "../layers/open-layers";
import { useFloatingLayer } from "../layers/use-floating-layer";
import { onViewChange } from "./on-view-change";
import { EDGE_PX, placeAbove } from "./place";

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

/** A panel above its trigger, in whatever window the trigger stands. */
export function Popover({ open, trigger, ...panel }: PopoverProps) {
  const anchor = useRef<HTMLSpanElement>(null);
  const onKeyDown = (event: KeyboardEvent) => {
    const isOnTrigger = anchor.current?.contains(event.target as Node);
    if (open && isOnTrigger && isEscape(event.nativeEvent)) escapeTopLayer(event);
  };
  return (
    <>
      {/* biome-ignore lint/a11y/noStaticElementInteractions: the trigger inside is the control */}
      <span ref={anchor} className="inline-flex" onKeyDown={onKeyDown}>
        {trigger}
      </span>
      {open && <PopoverPanel anchor={anchor} {...panel} />}
    </>
  );
}

interface PopoverPanelProps extends Omit<PopoverProps, "open" | "trigger"> {
  anchor: RefObject<HTMLElement | null>;
}

function PopoverPanel({
  anchor,
  onClose,
  label,
  children,
  width = 320,
  placement = "start",
  contentOverflow = "scroll",
}: PopoverPanelProps) {
  const panel = useRef<HTMLDivElement>(null);
  // Nothing floats before the trigger's document is known.
  const [target, setTarget] = useState<Document | null>(null);
  useLayoutEffect(() => setTarget(anchor.current?.ownerDocument ?? null), [anchor]);

  const place = usePlaceAbove(target, anchor, panel, placement);
  const isPlaced = place !== null;

  const onKeyDown = useFloatingLayer(panel, {
    trigger: anchor,
    onEscape: onClose,
    onPressOutside: onClose,
    target,
  });

  useEffect(() => {
    if (!target) return;
    const opener = target.activeElement as HTMLElement | null;
    return () => {
      if (opener?.isConnected) opener.focus();
    };
  }, [target]);

  useEffect(() => {
    if (!isPlaced) return;
    panel.current
      ?.querySelector<HTMLElement>('[data-autofocus], input, [role="menuitemradio"], button')
      ?.focus({ preventScroll: true });
  }, [isPlaced]);

  return (
    target && (
      <BodyLayer target={target}>
        <div
          ref={panel}
          role="dialog"
          aria-label={label}
          data-popover-panel=""
          onKeyDown={onKeyDown}
          className="ui-popover fixed z-50"
          style={{
            width,
            overflowY: contentOverflow === "scroll" ? "auto" : "visible",
            ...(place ?? { opacity: 0, pointerEvents: "none" }),
          }}
        >
          {children}
        </div>
      </BodyLayer>
    )
  );
}

function usePlaceAbove(
  target: Document | null,
  anchor: RefObject<HTMLElement | null>,
  panel: RefObject<HTMLElement | null>,
  placement: "start" | "edge-safe",
) {
  const [place, setPlace] = useState<ReturnType<typeof placeAbove> | null>(null);
  useLayoutEffect(() => {
    const view = target?.defaultView;
    if (!view || !panel.current || !anchor.current) return;
    const element = panel.current;
    const trigger = anchor.current;
    const main = trigger.closest("main");

    const update = () => {
      const size = naturalSize(element);
      const next = placeAbove(trigger.getBoundingClientRect(), size, boundsOf(main, view), placement);
      setPlace((now) => (now && isSamePlace(now, next) ? now : next));
    };
    update();
    const sizes = new ResizeObserver(update);
    sizes.observe(element);
    if (main) sizes.observe(main);
    const stop = onViewChange(view, update);
    return () => {
      sizes.disconnect();
      stop();
    };
  }, [target, anchor, panel, placement]);
  return place;
}

/** The size without the limits of the last placement; the content's height counts, not the scrolled window on it. */
function naturalSize(element: HTMLElement) {
  const { maxWidth } = element.style;
  element.style.maxWidth = "none";
  const width = element.offsetWidth;
  element.style.maxWidth = maxWidth;
  return { width, height: element.scrollHeight + element.offsetHeight - element.clientHeight };
}

function boundsOf(main: Element | null, view: Window) {
  const box = main?.getBoundingClientRect();
  return {
    left: Math.max(EDGE_PX, box ? box.left + EDGE_PX : 0),
    right: Math.min(view.innerWidth - EDGE_PX, box ? box.right - EDGE_PX : Number.POSITIVE_INFINITY),
    top: Math.max(EDGE_PX, box ? box.top + EDGE_PX : 0),
    bottom: view.innerHeight - EDGE_PX,
  };
}

const isSamePlace = (a: ReturnType<typeof placeAbove>, b: ReturnType<typeof placeAbove>) =>
  a.left === b.left && a.top === b.top && a.maxWidth === b.maxWidth && a.maxHeight === b.maxHeight;
