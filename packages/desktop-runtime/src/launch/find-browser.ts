import { accessSync, constants, existsSync } from "node:fs";
import { basename, delimiter, join } from "node:path";
import { askWhyRefused } from "./oldest-browser";

/** In order of preference: the less of its own a browser brings along, the better. */
const NAMES = [
  "chromium",
  "google-chrome",
  "google-chrome-stable",
  "chrome",
  "microsoft-edge",
  "microsoft-edge-stable",
  "msedge",
  // On Ubuntu this one only leads to a snap.
  "chromium-browser",
];

/** Its browsers may not write into the folder where applications keep what belongs to a user. */
const SNAPS = "/snap/bin";

/** Debian's "chromium" on the path is a script around this program. */
const LINUX_PLACES = ["/usr/lib/chromium/chromium", "/usr/lib64/chromium-browser/chromium-browser"];

const MAC_PLACES = ["Chromium", "Google Chrome", "Microsoft Edge"].map(
  (name) => `/Applications/${name}.app/Contents/MacOS/${name}`,
);

const WINDOWS_PLACES = [
  "Chromium\\Application\\chrome.exe",
  "Google\\Chrome\\Application\\chrome.exe",
  "Microsoft\\Edge\\Application\\msedge.exe",
];

const isProgram = (path: string): boolean => {
  // Most places are empty, and an error for each of them would take longer than all the rest.
  if (!existsSync(path)) return false;
  try {
    accessSync(path, constants.X_OK);
    return true;
  } catch {
    return false;
  }
};

const candidates = (platform: NodeJS.Platform, env: NodeJS.ProcessEnv): string[] => {
  if (platform === "darwin") return MAC_PLACES;
  if (platform === "win32") {
    const roots = [env.LOCALAPPDATA, env.PROGRAMFILES, env["PROGRAMFILES(X86)"]].filter(
      (root) => root !== undefined,
    );
    return WINDOWS_PLACES.flatMap((place) => roots.map((root) => join(root, place)));
  }
  const folders = (env.PATH ?? "").split(delimiter).filter((folder) => folder && folder !== SNAPS);
  const programs = NAMES.flatMap((name) => folders.map((folder) => join(folder, name)));
  return [...LINUX_PLACES, ...programs, ...NAMES.map((name) => join(SNAPS, name))];
};

/** One browser is found under several names. */
const kindOf = (program: string) => /chromium|chrome|edge/i.exec(basename(program))?.[0];

/**
 * The Chromium, Chrome or Edge to run on; RUROVE_BROWSER names another one. Null when there is none. Only where there is
 * a choice does the version count here: to ask for it would delay every start.
 */
export const findBrowser = (platform = process.platform, env = process.env): string | null => {
  if (env.RUROVE_BROWSER) return env.RUROVE_BROWSER;
  const installed = candidates(platform, env).filter(isProgram);
  const [first = null] = installed;
  if (new Set(installed.map(kindOf)).size < 2) return first;
  return installed.find((program) => askWhyRefused(program) === null) ?? first;
};
