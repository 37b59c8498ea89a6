import { type ChildProcess, spawn } from "node:child_process";
import { existsSync, rmSync, statfsSync } from "node:fs";
import { join } from "node:path";
import { completePreferences } from "./browser-preferences";

export interface BrowserOptions {
  readonly program: string;
  /** The browser's profile. */
  readonly folder: string;
  readonly applicationName: string;
  readonly headless: boolean;
  /** The browser's only way to the network */
  readonly proxy: string;
  /** The system's own locale won't do for file names. */
  readonly lacksLetters: boolean;
  /** Of the browser's own texts, such as those of a file chooser. */
  readonly language?: string | undefined;
  /** Shown by the first window. */
  readonly address: string;
  /** Further switches, without their dashes. */
  readonly switches: Iterable<readonly [name: string, value: string]>;
}

/** Below this the browser crashes on large pages when it shares memory there. */
const SHARED_MEMORY_NEEDED = 1 << 30;

const FLAGS = [
  "--remote-debugging-pipe",
  "--no-first-run",
  "--no-default-browser-check",
  "--hide-crash-restore-bubble",
  "--disable-search-engine-choice-screen",
  "--disable-background-networking",
  "--disable-component-update",
  "--disable-sync",
  // The last one is a process in reserve for other sites, and would be started ahead of the only page.
  "--disable-features=Translate,MediaRouter,SpareRendererForSitePerProcess",
  // Date fields are written as in the page's language, not the system's.
  "--enable-features=LangAttributeAwareFormControlUI",
  // As the only application of its computer a browser has no line that shows the address of a link. The second switch
  // belongs to the first and names none.
  "--force-app-mode",
  "--app-id=none",
  "--autoplay-policy=no-user-gesture-required",
  "--password-store=basic",
  // Nothing is even looked up but by the proxy, which local addresses have to pass as well.
  "--host-resolver-rules=MAP * ~NOTFOUND, EXCLUDE 127.0.0.1",
  "--proxy-bypass-list=<-loopback>",
  "--webrtc-ip-handling-policy=disable_non_proxied_udp",
  // These would put a question of the browser's own to the user.
  "--disable-blink-features=FileSystemAccessLocal,WebUSB,WebHID,Serial,EyeDropperAPI",
  // Otherwise the browser warns about some of these in the application's window.
  "--test-type",
];

/** For a restore that the application never uses, the browser writes down what stands in the fields of its pages. */
const forgetFields = (folder: string): void => {
  try {
    rmSync(join(folder, "Default", "Sessions"), { recursive: true, force: true });
  } catch {
    // A disk that has become read-only gives nothing up. The next start tries again, and this end goes on.
  }
};

const linuxEnvironment = ({ folder, language, lacksLetters }: BrowserOptions): NodeJS.ProcessEnv => ({
  ...process.env,
  // What a crashed page leaves behind would lie among the things of the user's own browser.
  BREAKPAD_DUMP_LOCATION: join(folder, "Crash Reports"),
  ...(lacksLetters && { LC_ALL: "C.UTF-8" }),
  // The switch for it counts only on other systems.
  ...(language && { LANGUAGE: language.replace("-", "_") }),
});

const linuxFlags = (): string[] => [
  ...(process.env.DISPLAY ? ["--ozone-platform=x11"] : []),
  // The sandbox refuses to run as root.
  ...(process.getuid?.() === 0 ? ["--no-sandbox"] : []),
  ...(existsSync("/dev/shm") && sizeOf("/dev/shm") < SHARED_MEMORY_NEEDED ? ["--disable-dev-shm-usage"] : []),
];

const sizeOf = (folder: string): number => {
  const { bavail, bsize } = statfsSync(folder);
  return bavail * bsize;
};

/** The browser with two pipes of its own: 3 leads to it, 4 comes from it. It ends by itself when they close. */
export const startBrowser = (options: BrowserOptions): ChildProcess => {
  completePreferences(options.folder);
  // An application that was killed has left them.
  forgetFields(options.folder);
  const linux = process.platform === "linux";
  const env = linux ? linuxEnvironment(options) : process.env;
  const flags = [
    ...FLAGS,
    `--app=${options.address}`,
    `--user-data-dir=${options.folder}`,
    `--class=${options.applicationName}`,
    `--proxy-server=${options.proxy}`,
    ...(options.language ? [`--lang=${options.language}`] : []),
    ...(options.headless ? ["--headless"] : []),
    ...(linux ? linuxFlags() : []),
    ...Array.from(options.switches, ([name, value]) => (value ? `--${name}=${value}` : `--${name}`)),
  ];
  const browser = spawn(options.program, flags, {
    // A signal from the terminal is for the application, which may want to stay.
    detached: process.platform !== "win32",
    stdio: ["ignore", "ignore", "pipe", "pipe", "pipe"],
    env,
  });
  // Whoever waits for the browser finds out by itself; an error that nobody hears would end the process.
  return browser.on("error", () => {}).on("exit", () => forgetFields(options.folder));
};
