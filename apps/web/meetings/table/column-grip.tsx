import { type DragEvent, type KeyboardEvent, useId } from "react";
import { GripIcon } from "../../icons";
import { useTranslations } from "../../messages";
import type { MovableColumn } from "./columns";

export interface ColumnGripHandlers {
  onDragStart: () => void;
  onDragEnd: () => void;
  onMove: (direction: "left" | "right") => void;
}

interface ColumnGripProps extends ColumnGripHandlers {
  column: MovableColumn;
  /** The text of the column's head */
  label: string;
  /** Nothing else in the column's head is one */
  isTabStop: boolean;
}

/** Carries a column to another place, or moves it there step by step. */
export function ColumnGrip({ column, label, isTabStop, onDragStart, onDragEnd, onMove }: ColumnGripProps) {
  const t = useTranslations("common.sessions");
  const hintId = useId();
  const startDrag = (event: DragEvent) => {
    event.dataTransfer.setData("text/plain", column);
    onDragStart();
  };
  const onKeyDown = (event: KeyboardEvent) => {
    const direction = ({ ArrowLeft: "left", ArrowRight: "right" } as const)[event.key];
    if (!direction) return;
    // A table that is too wide would scroll as well.
    event.preventDefault();
    onMove(direction);
  };
  return (
    <>
      <button
        type="button"
        draggable
        tabIndex={isTabStop ? 0 : -1}
        aria-label={t("reorderColumn", { column: label })}
        aria-describedby={hintId}
        onDragStart={startDrag}
        onDragEnd={onDragEnd}
        onKeyDown={onKeyDown}
        className="absolute inset-y-0 -left-1.5 my-auto h-5 cursor-grab rounded-tag text-ink-500 opacity-0 focus-visible:opacity-100 active:cursor-grabbing group-hover/head:opacity-100"
      >
        <GripIcon size={14} />
      </button>
      <span id={hintId} hidden>
        {t("reorderColumnInstructions")}
      </span>
    </>
  );
}
