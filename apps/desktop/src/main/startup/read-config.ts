import { readFileSync } from "node:fs";
import { type DesktopConfig, desktopEnvironment, loadDesktopConfig } from "./desktop-config";

const readEmbedded = (path: string): string | undefined => {
  try {
    return readFileSync(path, "utf8");
  } catch (error) {
    if ((error as NodeJS.ErrnoException).code === "ENOENT") return undefined;
    throw error;
  }
};

/** The embedded file decides alone; without one, the environment does. */
export const readConfig = (embeddedFile: string, env: NodeJS.ProcessEnv): DesktopConfig =>
  loadDesktopConfig(desktopEnvironment(readEmbedded(embeddedFile), env));
