import { join } from "node:path";

export const desktopFolder = join(import.meta.dirname, "..");
export const repositoryFolder = join(desktopFolder, "../..");
export const webFolder = join(repositoryFolder, "apps/web");
