import { type KeyboardEvent, type PointerEvent, useId, useRef } from "react";
import { useTranslations } from "../../messages";
import { COLUMN_WIDTH_LIMITS, type ResizableColumn } from "./column-widths";

const KEY_STEP_PX = 8;

/** As it is on screen: a column without a width of its own takes what the others leave. */
const shownWidth = (handle: HTMLElement): number => handle.parentElement?.offsetWidth ?? 0;

interface ColumnResizerProps {
  column: ResizableColumn;
  /** The text of the column's head */
  label: string;
  width: number;
  onResize: (width: number) => void;
}

/** The right edge of a column's head, moved by the pointer or the arrow keys. */
export function ColumnResizer({ column, label, width, onResize }: ColumnResizerProps) {
  const t = useTranslations("common.sessions");
  const hintId = useId();
  const limits = COLUMN_WIDTH_LIMITS[column];

  /** Where the edge was taken hold of */
  const start = useRef({ x: 0, width: 0 });

  const startColumnResize = (event: PointerEvent<HTMLElement>) => {
    // Neither selects text nor moves the column.
    event.preventDefault();
    event.stopPropagation();
    event.currentTarget.setPointerCapture(event.pointerId);
    start.current = { x: event.clientX, width: shownWidth(event.currentTarget) };
  };
  const followPointer = ({ currentTarget: handle, pointerId, clientX }: PointerEvent<HTMLElement>) => {
    if (handle.hasPointerCapture(pointerId)) onResize(start.current.width + clientX - start.current.x);
  };
  const onKeyDown = (event: KeyboardEvent<HTMLElement>) => {
    const step = { ArrowLeft: -KEY_STEP_PX, ArrowRight: KEY_STEP_PX }[event.key];
    if (!step) return;
    // A table that is too wide would scroll as well.
    event.preventDefault();
    onResize(shownWidth(event.currentTarget) + step);
  };

  return (
    <>
      {/* biome-ignore lint/a11y/useSemanticElements: a rule could not be moved */}
      <span
        role="separator"
        tabIndex={-1}
        aria-orientation="vertical"
        aria-label={t("resizeColumn", { column: label })}
        aria-describedby={hintId}
        aria-valuenow={width}
        aria-valuemin={limits.min}
        aria-valuemax={limits.max}
        onPointerDown={startColumnResize}
        onPointerMove={followPointer}
        onDoubleClick={() => onResize(limits.default)}
        onKeyDown={onKeyDown}
        className="group/edge absolute inset-y-0 right-0 z-1 flex w-2 cursor-col-resize touch-none justify-end py-2.5"
      >
        <i className="w-px bg-ink-300 opacity-0 group-hover/head:opacity-100 group-hover/edge:w-0.5 group-hover/edge:bg-brand-600 group-focus/edge:opacity-100" />
      </span>
      <span id={hintId} hidden>
        {t("resizeColumnInstructions")}
      </span>
    </>
  );
}
