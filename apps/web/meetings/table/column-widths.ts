import { storedParts } from "../../lib/stored-choice";

/** In px: where a column starts, and how narrow and wide it may become. */
export const COLUMN_WIDTH_LIMITS = {
  session: { default: 288, min: 280, max: 640 },
  project: { default: 120, min: 96, max: 220 },
  createdBy: { default: 136, min: 112, max: 220 },
  startedAt: { default: 130, min: 112, max: 176 },
  duration: { default: 104, min: 88, max: 140 },
  minutes: { default: 132, min: 112, max: 200 },
};
export type ResizableColumn = keyof typeof COLUMN_WIDTH_LIMITS;
export type ColumnWidths = Record<ResizableColumn, number>;

export const ACTIONS_COLUMN_WIDTH_PX = 112;
/** What the title gives up in a window that is a little too narrow, before the table scrolls */
export const TITLE_SQUEEZE_PX = 88;

const SQUEEZED_TITLE_PX = COLUMN_WIDTH_LIMITS.session.default - TITLE_SQUEEZE_PX;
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
    // It was this narrow when another column got its width, and both were kept as they stood.
    const isSqueezedTitle = column === "session" && width >= SQUEEZED_TITLE_PX;
    return isSqueezedTitle && width < COLUMN_WIDTH_LIMITS.session.min
      ? Math.round(width)
      : clampColumnWidth(column, width);
  };
  return Object.fromEntries(COLUMNS.map((column) => [column, widthOf(column)])) as ColumnWidths;
});
