import { KEPT_STORES, type KeptDatabase, type KeptStores, openKeptDatabase } from "./kept-database";

/** Asks for all that it wants at once, without a wait, and answers with these requests. */
export type KeptChange = (stores: KeptStores) => readonly Promise<unknown>[];

/** A crash takes all that a transaction has not finished: on a slow disk each must stay short. */
const AT_ONCE = 8;

const gathered: { change: KeptChange; onWritten: (isWritten: boolean) => void }[] = [];
let writing: Promise<void> | null = null;

/**
 * Changes what is kept on this computer, in the order of the calls. What comes while the disk is busy goes out together,
 * some at a time: transactions of their own would pile up. Answers whether it is written, and never fails: without this
 * computer's memory everything else goes on all the same.
 */
export function writeKept(change: KeptChange): Promise<boolean> {
  const written = new Promise<boolean>((onWritten) => gathered.push({ change, onWritten }));
  writing ??= Promise.resolve().then(writeAll);
  return written;
}

/** Sees everything that was written before. Undefined where nothing can be read. `read-kept.ts` makes rows of it. */
export async function askDatabase<Answer>(
  read: (database: KeptDatabase) => Promise<Answer>,
): Promise<Answer | undefined> {
  if (writing) await writeKept(() => []);
  try {
    return await read(await openKeptDatabase());
  } catch {
    return undefined;
  }
}

async function writeAll(): Promise<void> {
  while (gathered.length > 0) {
    const all = gathered.splice(0, AT_ONCE);
    const isWritten = await commit(all.map(({ change }) => change));
    // One that finds no room must not take the others with it.
    for (const { change, onWritten } of all)
      onWritten(isWritten || (all.length > 1 && (await commit([change]))));
  }
  writing = null;
}

async function commit(changes: readonly KeptChange[]): Promise<boolean> {
  try {
    const transaction = (await openKeptDatabase()).transaction(KEPT_STORES, "readwrite");
    const requests = changes.flatMap((change) => change(transaction));
    // The page may be gone before it would see them done.
    transaction.commit();
    await Promise.all([...requests, transaction.done]);
    return true;
  } catch {
    return false;
  }
}
