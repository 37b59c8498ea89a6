import { randomUUID } from "node:crypto";
import { copyFile, rename, rm } from "node:fs/promises";
import { dirname, join } from "node:path";

/** Another disk gets a copy, under a name that nobody else uses until it is whole. */
export const moveFile = async (from: string, to: string, signal: AbortSignal): Promise<void> => {
  try {
    await rename(from, to);
    return;
  } catch (error) {
    if ((error as NodeJS.ErrnoException).code !== "EXDEV") throw error;
  }
  const unfinished = join(dirname(to), `.${randomUUID()}.part`);
  try {
    await copyFile(from, unfinished);
    signal.throwIfAborted();
    await rename(unfinished, to);
  } finally {
    await rm(unfinished, { force: true });
  }
};
