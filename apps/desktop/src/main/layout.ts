import { join } from "node:path";

/** Where the parts of the installed application lie, seen from this script. */
export const LAYOUT = {
  embeddedConfig: join(__dirname, "desktop-config.json"),
  assets: join(__dirname, "../assets"),
  pages: join(__dirname, "../pages"),
  preload: join(__dirname, "../preload"),
  local: join(__dirname, "../local"),
  /** On Linux a newer version stands beside the one that runs. */
  versions: join(__dirname, "../.."),
} as const;
