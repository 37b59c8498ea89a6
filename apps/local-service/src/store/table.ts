import { copyOf, observedRow, type RowChange, repeatChange } from "./observed-row";

export interface Table<Row extends { id: string }> {
  get(id: string): Row | undefined;
  all(): Row[];
  where(matches: (row: Row) => boolean): Row[];
  find(matches: (row: Row) => boolean): Row | undefined;
  /** Adds a copy of the row, in place of one with the same id; only what is returned can be changed from then on. */
  put(row: Row): Row;
  remove(id: string): void;
}

/** What happened to one row: it is new or whole again, something in it has changed, or it is gone. */
export type TableChange = { row: { id: string } } | ({ id: string } & RowChange) | { gone: string };

/** Rows are plain objects in the order of their arrival; whoever changes one changes the stored one. */
export function createTable<Row extends { id: string }>() {
  const rows = new Map<string, Row>();
  let changed = (_: TableChange): void => {};

  const add = (row: Row): Row => {
    const observed = observedRow(row, (change) => {
      // Somebody may still hold a row that is gone or was replaced.
      if (rows.get(row.id) === observed) changed(change ? { id: row.id, ...change } : { row });
    });
    rows.set(row.id, observed);
    return observed;
  };

  const table: Table<Row> = {
    get: (id) => rows.get(id),
    all: () => [...rows.values()],
    where: (matches) => [...rows.values()].filter(matches),
    find(matches) {
      for (const row of rows.values()) if (matches(row)) return row;
      return undefined;
    },
    put(row) {
      if (rows.get(row.id) === row) return row;
      const copy = copyOf(row);
      changed({ row: copy });
      return add(copy);
    },
    remove(id) {
      if (rows.delete(id)) changed({ gone: id });
    },
  };
  return {
    table,
    listen(listener: (change: TableChange) => void): void {
      changed = listener;
    },
    /** Does what a listener was told in an earlier run. */
    repeat(change: TableChange): void {
      if ("row" in change) add(change.row as Row);
      else if ("gone" in change) rows.delete(change.gone);
      else repeatChange(rows.get(change.id) as Row, change);
    },
    clear: () => rows.clear(),
  };
}
