import { homedir } from "node:os";
import { join } from "node:path";

/** What lies among the user's data from one version to the next. `user-data.test.ts` has a row for each. */
export type LastingData = "browser" | "displays.json" | "language" | "partitions";

export const lastingPath = (userData: string, name: LastingData): string => join(userData, name);

/** Where the system wants applications to keep what belongs to one user. */
export const appDataFolder = (platform = process.platform, env = process.env): string => {
  if (platform === "win32") return env.APPDATA ?? join(homedir(), "AppData", "Roaming");
  if (platform === "darwin") return join(homedir(), "Library", "Application Support");
  return env.XDG_CONFIG_HOME || join(homedir(), ".config");
};
