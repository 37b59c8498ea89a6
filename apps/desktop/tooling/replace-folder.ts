import { readdir, rename, rm } from "node:fs/promises";
import { basename, dirname, join } from "node:path";
import { isRunning } from "./is-running";

/**
 * Fills a folder out of sight and then puts it in the place of the old one, so that an application that runs from
 * there never meets half a build.
 */
export const replaceFolder = async (
  folder: string,
  fill: (fresh: string) => Promise<void>,
): Promise<void> => {
  const fresh = `${folder}.${process.pid}`;
  const former = `${fresh}.former`;
  await removeRests(folder);
  try {
    await fill(fresh);
    await rename(folder, former).catch(() => {
      // The first build has nothing to replace.
    });
    await rename(fresh, folder);
  } finally {
    for (const rest of [fresh, former]) await rm(rest, { recursive: true, force: true });
  }
};

/** A build that was killed leaves its folder behind. */
const removeRests = async (folder: string): Promise<void> => {
  for (const name of await readdir(dirname(folder)).catch(() => [])) {
    if (!name.startsWith(`${basename(folder)}.`)) continue;
    const builder = Number(name.split(".")[1]);
    if (builder && !isRunning(builder))
      await rm(join(dirname(folder), name), { recursive: true, force: true });
  }
};
