import { type PointerEvent, useId } from "react";
import { useTranslations } from "../../messages";
import { COLUMN_WIDTH_LIMITS, type ResizableColumn } from "./column-widths";

const KEY_STEP_PX = 8;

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

  function startColumnResize(event: PointerEvent<HTMLElement>) {
    // Neither selects text nor sorts the column.
    event.preventDefault();
    event.stopPropagation();
    const { currentTarget: edge, pointerId, clientX: start } = event;
    edge.setPointerCapture(pointerId);
    const follow = ({ clientX }: globalThis.PointerEvent) => onResize(width + clientX - start);
    edge.addEventListener("pointermove", follow);
    edge.addEventListener("lostpointercapture", () => edge.removeEventListener("pointermove", follow), {
      once: true,
    });
  }

  return (
    <>
      {/* biome-ignore lint/a11y/useSemanticElements: a rule could not be moved */}
      <span
        role="separator"
        tabIndex={0}
        aria-orientation="vertical"
        aria-label={t("resizeColumn", { column: label })}
        aria-describedby={hintId}
        aria-valuenow={width}
        aria-valuemin={limits.min}
        aria-valuemax={limits.max}
        onPointerDown={startColumnResize}
        onDoubleClick={() => onResize(limits.default)}
        onKeyDown={({ key }) => {
          if (key === "ArrowLeft") onResize(width - KEY_STEP_PX);
          if (key === "ArrowRight") onResize(width + KEY_STEP_PX);
        }}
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
