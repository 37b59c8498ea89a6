import {
  type ReactNode,
  type RefObject,
  useEffect,
  useEffectEvent,
  useLayoutEffect,
  useRef,
  useState,
} from "react";
import { useFloatingLayer } from "../../ui";
import { type Box, placeDayView } from "./place-day-view";

interface DayViewProps {
  day: string;
  label: string;
  /** The calendar around it */
  calendar: RefObject<HTMLElement | null>;
  /** Presses on days are theirs: they open another view or close this one. */
  grid: RefObject<HTMLElement | null>;
  /** By the member's wish: the focus goes back to the day */
  onClose: () => void;
  /** By turning to something else */
  onLeave: () => void;
  children: ReactNode;
}

const boxOf = (element: HTMLElement, frame: DOMRect): Box => {
  const { left, top, width, height } = element.getBoundingClientRect();
  return { left: left - frame.left, top: top - frame.top, width, height };
};

/** Floats beside the cell of its day. */
export function DayView({ day, label, calendar, grid, onClose, onLeave, children }: DayViewProps) {
  const panel = useRef<HTMLDivElement>(null);
  const [place, setPlace] = useState<ReturnType<typeof placeDayView> | null>(null);
  const isPlaced = place !== null;

  const onKeyDown = useFloatingLayer(panel, {
    trigger: grid,
    onEscape: onClose,
    onPressOutside: onLeave,
  });

  // Whatever is drawn anew may have moved the cell or changed the view's height.
  useLayoutEffect(() => {
    const cell = grid.current?.querySelector<HTMLElement>(`[data-day="${day}"]`);
    if (!calendar.current || !cell || !panel.current) return;
    const frame = calendar.current.getBoundingClientRect();
    const next = placeDayView(boxOf(cell, frame), boxOf(panel.current, frame), frame);
    setPlace((now) => (now?.left === next.left && now.top === next.top ? now : next));
  });

  // biome-ignore lint/correctness/useExhaustiveDependencies: each day takes the focus once
  useEffect(() => {
    if (isPlaced) panel.current?.focus({ preventScroll: true });
  }, [day, isPlaced]);

  const leave = useEffectEvent(onLeave);
  useEffect(() => {
    const onResize = () => leave();
    window.addEventListener("resize", onResize);
    return () => window.removeEventListener("resize", onResize);
  }, []);

  return (
    <div
      ref={panel}
      role="dialog"
      aria-label={label}
      tabIndex={-1}
      onKeyDown={onKeyDown}
      className="absolute z-20 w-[348px] max-w-[calc(100%-1rem)] overflow-hidden rounded-float border border-ink-200 bg-surface shadow-pop focus-visible:outline-none"
      style={place ?? { visibility: "hidden" }}
    >
      {children}
    </div>
  );
}
