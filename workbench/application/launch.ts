import { join } from "node:path";
import type { Locale } from "@rurove/desktop-contract/paths";
import { spawnTied } from "../setup/spawn-tied";
import { BUILT } from "./build";

export interface LaunchOptions {
  /** Origin of the local service. */
  service: string;
  /** Folder of everything that the application keeps for its user. */
  profile: string;
  display: string;
  locale?: Locale;
  built?: string;
  args?: string[];
  env?: Record<string, string>;
  stdio?: "inherit" | "pipe";
}

/** Starts the built application, bound to a service on this machine. */
export const launchApplication = ({
  service,
  profile,
  display,
  locale = "ja",
  built = BUILT,
  args = [],
  env = {},
  stdio = "inherit",
}: LaunchOptions) =>
  spawnTied(process.execPath, [join(built, "main/index.js"), `--user-data-dir=${profile}`, ...args], {
    stdio: ["ignore", stdio, stdio],
    // Whoever starts it ends it; it would hear a Ctrl-C in the terminal twice.
    detached: process.platform !== "win32",
    env: {
      ...process.env,
      DISPLAY: display,
      DESKTOP_RELEASE_CHANNEL: "development",
      DESKTOP_ALLOW_LOOPBACK: "true",
      DESKTOP_LOCALE: locale,
      // The system's own language would come before it.
      LANGUAGE: locale,
      DESKTOP_APP_URL: service,
      DESKTOP_API_URL: `${service}/api`,
      DESKTOP_APPROVED_APP_ORIGINS: "",
      DESKTOP_APPROVED_API_ORIGINS: "",
      ...env,
    },
  });
