import { keysOf } from "./kept-database";
import { askDatabase } from "./write-kept";

/** Whoever doesn't come back for so long leaves neither voice nor words on this computer. */
const KEPT_MS = 14 * 24 * 60 * 60 * 1000;

/** Whoever stores a row anew begins again without it. */
interface Dated {
  /** The first time by the service's clock that was known since the row was stored */
  datedAt?: number;
}

/** Of every member, whoever is signed in. `now` is the service's: one wrong date on this computer must cost nobody's words. */
export async function forgetOutdated(now: number): Promise<void> {
  await askDatabase(async (database) => {
    const transaction = database.transaction(
      ["sentences", "texts", "recorders", "sound", "slices"],
      "readwrite",
    );
    const slices = transaction.objectStore("slices");
    for (const name of ["sentences", "texts", "recorders", "sound"] as const) {
      for await (const row of transaction.objectStore(name)) {
        const { datedAt } = row.value as object as Dated;
        if (datedAt === undefined) void row.update(Object.assign(row.value, { datedAt: now }));
        else if (datedAt <= now - KEPT_MS) {
          void row.delete();
          if (name === "sound") void slices.delete(keysOf(...(row.key as [string, string])));
        }
      }
    }
    await transaction.done;
  });
}
