import type { KeyboardEvent, PointerEvent, RefObject } from "react";
import type { PaneSpec } from "./use-persisted-width";

interface PaneResizerProps {
  /** The row that holds both panes */
  container: RefObject<HTMLElement | null>;
  /** The width of the right pane */
  width: number;
  onChange: (width: number | null) => void;
  label: string;
  pane: PaneSpec;
}

const HIDDEN_BELOW = { md: "max-md:hidden", xl: "max-xl:hidden" };

/** The line between two panes, moved by the pointer or the arrow keys. */
export function PaneResizer({ container, width, onChange, label, pane }: PaneResizerProps) {
  const onPointerMove = (event: PointerEvent) => {
    const isDragged = event.currentTarget.hasPointerCapture(event.pointerId);
    if (isDragged && container.current) onChange(shareRightOf(event.clientX, container.current));
  };
  const onKeyDown = (event: KeyboardEvent) => {
    const next = {
      ArrowLeft: width + pane.step,
      ArrowRight: width - pane.step,
      Home: pane.max,
      End: pane.min,
    }[event.key];
    if (next === undefined) return;
    event.preventDefault();
    onChange(next);
  };
  return (
    // biome-ignore lint/a11y/useSemanticElements: a rule could not be moved
    <div
      role="separator"
      tabIndex={0}
      aria-orientation="vertical"
      aria-label={label}
      aria-valuemin={pane.min}
      aria-valuemax={pane.max}
      aria-valuenow={Math.round(width)}
      onPointerDown={(event) => event.currentTarget.setPointerCapture(event.pointerId)}
      onPointerMove={onPointerMove}
      onDoubleClick={() => onChange(null)}
      onKeyDown={onKeyDown}
      className={`grid w-[9px] shrink-0 cursor-col-resize touch-none place-items-center self-stretch ${HIDDEN_BELOW[pane.wideFrom]}`}
    >
      <i className="h-9 w-px bg-ink-300" />
    </div>
  );
}

/** In percent of the row between its inner spaces. */
function shareRightOf(x: number, row: HTMLElement): number {
  const { paddingLeft, paddingRight } = getComputedStyle(row);
  const [left, right] = [Number.parseFloat(paddingLeft) || 0, Number.parseFloat(paddingRight) || 0];
  const box = row.getBoundingClientRect();
  return ((box.right - right - x) / (box.width - left - right)) * 100;
}
