import { copyFile, rename, rm } from "node:fs/promises";

/** Another disk gets a copy, under a name of its own until it is whole. */
export const moveFile = async (from: string, to: string): Promise<void> => {
  try {
    await rename(from, to);
    return;
  } catch (error) {
    if ((error as NodeJS.ErrnoException).code !== "EXDEV") throw error;
  }
  const unfinished = `${to}.part`;
  try {
    await copyFile(from, unfinished);
    await rename(unfinished, to);
  } finally {
    await rm(unfinished, { force: true });
  }
};
