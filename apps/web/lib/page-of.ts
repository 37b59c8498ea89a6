/** The part of a list that is on screen */
export interface Page<Row> {
  rows: Row[];
  /** Of the whole list */
  total: number;
  /** How many rows come before it */
  offset: number;
  /** From 1 */
  page: number;
  pageCount: number;
}

/** The chosen page; the last one when the list has become too short for it. */
export function pageOf<Row>(rows: readonly Row[], chosen: number, size: number): Page<Row> {
  const pageCount = Math.max(1, Math.ceil(rows.length / size));
  const page = Math.min(chosen, pageCount);
  const offset = (page - 1) * size;
  return { rows: rows.slice(offset, offset + size), total: rows.length, offset, page, pageCount };
}
