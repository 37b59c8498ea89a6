import { readFileSync, writeFileSync } from "node:fs";
import { homedir } from "node:os";
import { join } from "node:path";

/** What lies among the user's data from one version to the next. `user-data.test.ts` has a row for each. */
export type LastingData = "browser" | "charset" | "displays.json" | "language" | "partitions" | "port";

export const lastingPath = (userData: string, name: LastingData): string => join(userData, name);

/** What an earlier start has left for this one; null where it makes no sense, or there was none. */
export const recall = (userData: string, name: LastingData, form: RegExp): string | null => {
  try {
    const kept = readFileSync(lastingPath(userData, name), "utf8");
    return form.test(kept) ? kept : null;
  } catch {
    return null;
  }
};
export const remember = (userData: string, name: LastingData, text: string): void =>
  writeFileSync(lastingPath(userData, name), text);

/** Where the system wants applications to keep what belongs to one user. */
export const appDataFolder = (platform = process.platform, env = process.env): string => {
  if (platform === "win32") return env.APPDATA ?? join(homedir(), "AppData", "Roaming");
  if (platform === "darwin") return join(homedir(), "Library", "Application Support");
  return env.XDG_CONFIG_HOME || join(homedir(), ".config");
};
