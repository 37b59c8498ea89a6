import type { MessageKey } from "../../messages";
import type { MovableColumn } from "./column-order";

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
