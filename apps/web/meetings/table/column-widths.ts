import { storedParts } from "../../lib/stored-choice";

/** In px: where a column starts, and how narrow and wide it may become. */
export const COLUMN_WIDTH_LIMITS = {
  session: { default: 288, min: 200, max: 960 },
  project: { default: 120, min: 96, max: 400 },
  createdBy: { default: 136, min: 112, max: 400 },
  startedAt: { default: 130, min: 112, max: 176 },
  duration: { default: 104, min: 88, max: 140 },
  minutes: { default: 132, min: 112, max: 200 },
};
export type ResizableColumn = keyof typeof COLUMN_WIDTH_LIMITS;
export type ColumnWidths = Record<ResizableColumn, number>;

const COLUMNS = Object.keys(COLUMN_WIDTH_LIMITS) as ResizableColumn[];

/** Nobody has set one, or all have been set back. */
export const areUsualWidths = (widths: ColumnWidths): boolean =>
  COLUMNS.every((column) => widths[column] === COLUMN_WIDTH_LIMITS[column].default);

export const clampColumnWidth = (column: ResizableColumn, width: number): number => {
  const { min, max } = COLUMN_WIDTH_LIMITS[column];
  return Math.min(max, Math.max(min, Math.round(width)));
};

export const storedColumnWidths = storedParts("drovemark:sessions:column-widths:v1", (own) => {
  const widthOf = (column: ResizableColumn) => {
    const width = own[column];
    if (typeof width !== "number" || !Number.isFinite(width)) return COLUMN_WIDTH_LIMITS[column].default;
    return clampColumnWidth(column, width);
  };
  return Object.fromEntries(COLUMNS.map((column) => [column, widthOf(column)])) as ColumnWidths;
});
