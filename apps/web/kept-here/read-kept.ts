import { completeRow } from "./complete-row";
import type { KeptDatabase, KeptRow, KeptStore } from "./kept-database";
import { askDatabase } from "./write-kept";

/** What can be asked without reading a row, which an earlier version may have written. */
type KeptIndex = Pick<KeptDatabase, "count" | "getAllKeys" | "getAllKeysFromIndex">;

/** Looks what there is. Undefined where nothing can be read. */
export const readKept: <Answer>(
  read: (database: KeptIndex) => Promise<Answer>,
) => Promise<Answer | undefined> = askDatabase;

/** The rows with these keys, as this version has them. Undefined where nothing can be read. */
export const readRows = <Name extends KeptStore>(
  name: Name,
  keys?: IDBKeyRange,
): Promise<KeptRow<Name>[] | undefined> =>
  askDatabase(async (database) =>
    (await database.getAll(name, keys)).flatMap((row) => completed(name, row) ?? []),
  );

/** The first of them that can be read, or the last. */
export const readRow = <Name extends KeptStore>(
  name: Name,
  keys: IDBKeyRange,
  direction: "next" | "prev" = "next",
): Promise<KeptRow<Name> | undefined> =>
  askDatabase(async (database) => {
    let cursor = await database.transaction(name).store.openCursor(keys, direction);
    for (; cursor; cursor = await cursor.continue()) {
      const row = completed(name, cursor.value);
      if (row) return row;
    }
    return undefined;
  });

/** One that can't be completed stays where it is: a later version may know better. */
function completed<Name extends KeptStore>(name: Name, row: unknown): KeptRow<Name> | undefined {
  try {
    return completeRow[name](row);
  } catch {
    return undefined;
  }
}
