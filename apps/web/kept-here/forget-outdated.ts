import { keysOf } from "./kept-database";
import { readKept } from "./read-kept";
import { writeKept } from "./write-kept";

/** Whoever doesn't come back for so long leaves neither voice nor words on this computer. */
const KEPT_MS = 14 * 24 * 60 * 60 * 1000;

/** Of every member, whoever is signed in. */
export async function forgetOutdated(): Promise<void> {
  const outdated = IDBKeyRange.upperBound(Date.now() - KEPT_MS);
  const found = await readKept((database) =>
    Promise.all([
      database.getAllKeysFromIndex("sentences", "keptAt", outdated),
      database.getAllKeysFromIndex("texts", "keptAt", outdated),
      database.getAllKeysFromIndex("recorders", "keptAt", outdated),
      database.getAllKeysFromIndex("sound", "keptAt", outdated),
    ]),
  );
  if (!found) return;
  const [sentences, texts, recorders, sounds] = found;
  await writeKept((stores) => [
    ...sentences.map((key) => stores.objectStore("sentences").delete(key)),
    ...texts.map((key) => stores.objectStore("texts").delete(key)),
    ...recorders.map((key) => stores.objectStore("recorders").delete(key)),
    ...sounds.map((key) => stores.objectStore("sound").delete(key)),
    ...sounds.map((key) => stores.objectStore("slices").delete(keysOf(...key))),
  ]);
}
