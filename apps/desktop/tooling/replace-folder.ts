import { rename, rm } from "node:fs/promises";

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
