import { useState } from "react";
import { useStoredState } from "../../lib/use-stored-state";
import { COLUMN_ORDER_KEY, columnOrderOf, dropColumn, type MovableColumn, moveColumn } from "./column-order";

/** The member's own order of the columns, moved by dragging or by keys. */
export function useColumnOrder(onReordered: (order: readonly MovableColumn[]) => void) {
  const [order, setOrder] = useStoredState(COLUMN_ORDER_KEY, columnOrderOf, JSON.stringify);
  const [dragged, setDragged] = useState<MovableColumn | null>(null);

  function reorder(next: readonly MovableColumn[]) {
    if (next === order) return;
    setOrder(next);
    onReordered(next);
  }

  return {
    order,
    gripProps: (column: MovableColumn) => ({
      onDragStart: () => setDragged(column),
      onDragEnd: () => setDragged(null),
      onMove: (direction: "left" | "right") => reorder(moveColumn(order, column, direction)),
    }),
    dropProps: (target: MovableColumn) => ({
      onDragOver: (event: React.DragEvent) => dragged && event.preventDefault(),
      onDrop: (event: React.DragEvent) => {
        event.preventDefault();
        if (dragged) reorder(dropColumn(order, dragged, target));
        setDragged(null);
      },
    }),
  };
}
