import { storedParts } from "../../lib/stored-choice";
import type { MessageKey } from "../../messages";

/** The columns behind the meeting's title, which the member arranges. */
export const DEFAULT_COLUMN_ORDER = [
  "project",
  "createdBy",
  "startedAt",
  "duration",
  "minutes",
  "actions",
] as const;
export type MovableColumn = (typeof DEFAULT_COLUMN_ORDER)[number];
export type ColumnOrder = readonly MovableColumn[];

export const storedColumnOrder = storedParts("drovemark:sessions:column-order:v1", (own): ColumnOrder => {
  const known = Object.values(own).map((name) => DEFAULT_COLUMN_ORDER.find((column) => column === name));
  const order = [...new Set(known)].filter((column) => column !== undefined);
  // A column that the member hasn't arranged yet comes behind the one that it usually follows.
  for (const [place, column] of DEFAULT_COLUMN_ORDER.entries())
    if (!order.includes(column))
      order.splice(order.findIndex((other) => other === DEFAULT_COLUMN_ORDER[place - 1]) + 1, 0, column);
  return order;
});

/** Changes places with the neighbour; at the end of the row nothing changes. */
export function moveColumn(
  order: ColumnOrder,
  column: MovableColumn,
  direction: "left" | "right",
): ColumnOrder {
  const place = order.indexOf(column);
  const neighbour = order[place + (direction === "left" ? -1 : 1)];
  if (!neighbour) return order;
  return order.map((other) => (other === column ? neighbour : other === neighbour ? column : other));
}

/** A column that is dropped on another takes its place. */
export function dropColumn(order: ColumnOrder, dragged: MovableColumn, target: MovableColumn): ColumnOrder {
  if (dragged === target) return order;
  return order.filter((column) => column !== dragged).toSpliced(order.indexOf(target), 0, dragged);
}

export const COLUMN_LABELS = {
  session: "columnSession",
  project: "columnProject",
  createdBy: "columnCreatedBy",
  startedAt: "columnStartedAt",
  duration: "columnDuration",
  minutes: "columnMinutes",
  actions: "actions",
} satisfies Record<MovableColumn | "session", MessageKey<"common.sessions">>;

/** What a window that cannot show every column keeps; the rest stands under the title there. */
export const NARROW_COLUMNS: readonly MovableColumn[] = ["minutes", "actions"];
