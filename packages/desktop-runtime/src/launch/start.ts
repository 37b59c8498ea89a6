import type { ChildProcess } from "node:child_process";
import { once } from "node:events";
import { join } from "node:path";
import { setImmediate as nextTurn } from "node:timers/promises";
import { FIRST_ADDRESS } from "../browser/address";
import { createGate, type Gate } from "../network/gate";
import { startBrowser } from "./browser-process";
import { cannotStart } from "./cannot-start";
import { lacksLetters } from "./charset";
import { findBrowser } from "./find-browser";
import { type InstanceLock, takeInstanceLock } from "./instance-lock";
import { browserLanguage } from "./language";
import { lastPort, rememberPort } from "./last-port";
import { readManifest } from "./manifest";
import { NEEDED_BROWSER } from "./oldest-browser";
import { browserEnded, browserOn } from "./previous-browser";
import { readSwitches } from "./switches";
import { appDataFolder, lastingPath } from "./user-data";

/**
 * The first module of the runtime to run. The browser needs longer to start than everything else together, so it
 * is started before the application has even loaded.
 */

export const manifest = readManifest(process.argv[1] ?? process.cwd());
export const switches = readSwitches(process.argv.slice(2));
export const userData = switches.get("user-data-dir") || join(appDataFolder(), manifest.name);
export const headless = switches.has("headless");
const takeFolder = (): InstanceLock => {
  try {
    return takeInstanceLock(userData);
  } catch (error) {
    return cannotStart(manifest.name, error as Error);
  }
};
export const instance = takeFolder();

/** These are ours to decide, or the application's: whoever starts it must not open it to other programs. */
const KEPT_BACK = [
  "user-data-dir",
  "headless",
  "ozone-platform",
  "remote-debugging-port",
  "remote-debugging-pipe",
  "host-resolver-rules",
  "no-proxy-server",
  "proxy-auto-detect",
  "proxy-bypass-list",
  "proxy-pac-url",
  "proxy-server",
];
const forBrowser = new Map([...switches].filter(([name]) => !KEPT_BACK.includes(name)));

/** Reaches the browser only in a run that may be debugged; see below. */
export const appendSwitch = (name: string, value = ""): void => {
  switches.set(name, value);
  forBrowser.set(name, value);
};

/** Null when another process runs on the same folder. */
export const gate = instance.owned ? createGate(lastPort(userData)) : null;

const start = async (way: Gate): Promise<ChildProcess> => {
  // Somebody wants to debug the application: it has to load first, to say whether it lets them.
  if (process.env.RUROVE_DEBUG_PORT) await nextTurn();
  const program = findBrowser();
  if (!program)
    throw new Error(`It needs ${NEEDED_BROWSER}, and none was found. RUROVE_BROWSER can name one.`);
  const folder = lastingPath(userData, "browser");
  // Even an await that has nothing to wait for would let the application load first.
  if (browserOn(folder) !== null) await browserEnded(folder);
  const startWith = (proxy: string) => {
    const browser = startBrowser({
      program,
      address: FIRST_ADDRESS,
      folder,
      applicationName: manifest.name,
      headless,
      proxy,
      lacksLetters: process.platform === "linux" && lacksLetters(userData),
      language: browserLanguage(userData),
      switches: forBrowser,
    });
    if (browser.pid === undefined) throw new Error(`${program} cannot be started.`);
    return browser;
  };
  const expected = way.expected ?? way.address();
  const browser = startWith(expected);
  // Not before: a thread that begins holds up the start of a process.
  way.open();
  // The application loads, and meanwhile the gate opens. A whole turn would be too long: whoever waits for the browser
  // would miss its end.
  await null;
  const proxy = way.address();
  if (proxy !== way.expected) rememberPort(userData, proxy);
  if (proxy === expected) return browser;
  // Somebody else stands where it was the last time, and must not hear of anything.
  const ended = once(browser, "exit");
  browser.kill("SIGKILL");
  await ended;
  await browserEnded(folder);
  return startWith(proxy);
};

/** Null when another process runs on the same folder. */
export const browserProcess = gate && start(gate);
