import { z } from "zod";

/** Query of lists whose cursor is a position; it stays good while the list grows. */
export const cursorPage = (limit: number) => ({
  cursor: z.string().regex(/^\d+$/).default("0").transform(Number),
  limit: z.coerce.number().int().min(1).max(200).default(limit),
});

export function pageOf<Row>(rows: Row[], { cursor, limit }: { cursor: number; limit: number }) {
  const end = cursor + limit;
  return { rows: rows.slice(cursor, end), next_cursor: end < rows.length ? String(end) : null };
}
