export interface Table<Row extends { id: string }> {
  get(id: string): Row | undefined;
  all(): Row[];
  where(matches: (row: Row) => boolean): Row[];
  find(matches: (row: Row) => boolean): Row | undefined;
  /** Adds the row, in place of one with the same id. */
  put(row: Row): Row;
  remove(id: string): void;
  /** In place of everything there was. */
  fill(rows: Row[]): void;
}

/** Rows are plain objects in the order of their arrival; whoever changes one changes the stored one. */
export function createTable<Row extends { id: string }>(): Table<Row> {
  const rows = new Map<string, Row>();
  return {
    get: (id) => rows.get(id),
    all: () => [...rows.values()],
    where: (matches) => [...rows.values()].filter(matches),
    find(matches) {
      for (const row of rows.values()) if (matches(row)) return row;
      return undefined;
    },
    put(row) {
      rows.set(row.id, row);
      return row;
    },
    remove: (id) => void rows.delete(id),
    fill(next) {
      rows.clear();
      for (const row of next) rows.set(row.id, row);
    },
  };
}
