import { type ChildProcess, execFileSync, spawn } from "node:child_process";
import { existsSync, mkdirSync, statfsSync, writeFileSync } from "node:fs";
import { join } from "node:path";

export interface BrowserOptions {
  readonly program: string;
  /** The browser's profile. */
  readonly folder: string;
  readonly applicationName: string;
  readonly headless: boolean;
  /** Shown by the first window. */
  readonly address: string;
  /** Further switches, without their dashes. */
  readonly switches: Iterable<readonly [name: string, value: string]>;
}

/** Below this the browser crashes on large pages when it shares memory there. */
const SHARED_MEMORY_NEEDED = 1 << 30;

/** A browser offers to save passwords, translate pages and fill in addresses; an application does not. */
const PREFERENCES = {
  credentials_enable_service: false,
  profile: { password_manager_enabled: false },
  translate: { enabled: false },
  autofill: { profile_enabled: false, credit_card_enabled: false },
};

const FLAGS = [
  "--remote-debugging-pipe",
  "--no-first-run",
  "--no-default-browser-check",
  "--hide-crash-restore-bubble",
  "--disable-search-engine-choice-screen",
  "--disable-background-networking",
  "--disable-component-update",
  "--disable-sync",
  "--disable-features=Translate,MediaRouter",
  // Date fields are written as in the page's language, not the system's.
  "--enable-features=LangAttributeAwareFormControlUI",
  "--autoplay-policy=no-user-gesture-required",
  "--password-store=basic",
  // The pages' own origin is answered by the application and must never be looked up.
  "--host-resolver-rules=MAP rurove ~NOTFOUND",
];

const writePreferences = (folder: string) => {
  const profile = join(folder, "Default");
  const file = join(profile, "Preferences");
  if (existsSync(file)) return;
  mkdirSync(profile, { recursive: true, mode: 0o700 });
  writeFileSync(file, JSON.stringify(PREFERENCES));
};

/** Under a locale that the system does not have, every Japanese file name would become "download". */
const environment = (): NodeJS.ProcessEnv => {
  try {
    const charset = execFileSync("locale", ["charmap"], { stdio: ["ignore", "pipe", "ignore"] });
    if (charset.toString().trim() === "UTF-8") return process.env;
  } catch {
    return process.env;
  }
  return { ...process.env, LC_ALL: "C.UTF-8" };
};

const linuxFlags = (): string[] => [
  ...(process.env.DISPLAY ? ["--ozone-platform=x11"] : []),
  // The sandbox refuses to run as root; the second flag keeps the browser from warning about that in the window.
  ...(process.getuid?.() === 0 ? ["--no-sandbox", "--test-type"] : []),
  ...(existsSync("/dev/shm") && sizeOf("/dev/shm") < SHARED_MEMORY_NEEDED ? ["--disable-dev-shm-usage"] : []),
];

const sizeOf = (folder: string): number => {
  const { bavail, bsize } = statfsSync(folder);
  return bavail * bsize;
};

/** The browser with two pipes of its own: 3 leads to it, 4 comes from it. It ends by itself when they close. */
export const startBrowser = (options: BrowserOptions): ChildProcess => {
  writePreferences(options.folder);
  const linux = process.platform === "linux";
  const flags = [
    ...FLAGS,
    `--app=${options.address}`,
    `--user-data-dir=${options.folder}`,
    `--class=${options.applicationName}`,
    ...(options.headless ? ["--headless"] : []),
    ...(linux ? linuxFlags() : []),
    ...Array.from(options.switches, ([name, value]) => (value ? `--${name}=${value}` : `--${name}`)),
  ];
  const browser = spawn(options.program, flags, {
    // A signal from the terminal is for the application, which may want to stay.
    detached: process.platform !== "win32",
    stdio: ["ignore", "ignore", "pipe", "pipe", "pipe"],
    env: linux ? environment() : process.env,
  });
  // Whoever waits for the browser finds out by itself; an error that nobody hears would end the process.
  return browser.on("error", () => {});
};
