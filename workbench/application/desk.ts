import { type ChildProcess, execFile } from "node:child_process";
import { once } from "node:events";
import { mkdtemp, rm } from "node:fs/promises";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { setTimeout as sleep } from "node:timers/promises";
import { promisify } from "node:util";
import { type Browser, chromium, type Page } from "playwright-core";
import { startLocalService } from "../../apps/local-service/src/start-local-service";
import { startVirtualDisplay } from "../setup/display";
import { type SoundFormat, startVirtualSound, type VirtualSound } from "../setup/sound";
import { freePort } from "./free-port";
import { type LaunchOptions, launchApplication } from "./launch";
import { createSystemBrowser } from "./system-browser";

/** Long enough for a computer that is busy with ten other things. */
const PATIENCE_MS = 60_000;
/** For how long one connection is believed to show the main window's page after all. */
const CONNECTION_MS = 5000;

export interface Application {
  process: ChildProcess;
  page: Page;
  /** Every page of the application, the small transcript window's included. */
  pages(): Page[];
  /** The main window's page after a crash, which the old one doesn't outlive. */
  findPage(): Promise<Page>;
  /** As a member ends it: the window manager's close. Gives the exit code. */
  quit(): Promise<number | null>;
}

const connect = async (port: number, child: ChildProcess): Promise<Browser> => {
  const deadline = Date.now() + PATIENCE_MS;
  for (;;) {
    try {
      return await chromium.connectOverCDP(`http://127.0.0.1:${port}`, { noDefaults: true });
    } catch (error) {
      if (child.exitCode !== null) throw new Error(`The application ended with ${child.exitCode}.`);
      if (Date.now() > deadline) throw error;
      await sleep(100);
    }
  }
};

/** What the service was asked for, and how it answered: null where it hasn't yet. */
export interface ServiceRequest {
  at: string;
  method: string;
  path: string;
  status: number | null;
}

const pagesOf = (browser: Browser): Page[] => browser.contexts().flatMap((context) => context.pages());

/** The beginning of whatever a page says to its user, if it can still tell. */
const wordsOf = (page: Page): Promise<string> => {
  const texts = page.locator("main, [role=dialog], [role=alertdialog], [role=alert]").allInnerTexts();
  const words = texts.then((all) => all.map((text) => text.replace(/\s+/g, " ").slice(0, 200)).join(" | "));
  return Promise.race([words, sleep(CONNECTION_MS, "no answer")]).catch(String);
};

/** Null when it doesn't come: whoever connects while a page is being replaced may never hear of the next one. */
const mainPage = async (browser: Browser): Promise<Page | null> => {
  for (const deadline = Date.now() + CONNECTION_MS; Date.now() < deadline; await sleep(50)) {
    const page = pagesOf(browser).find((candidate) =>
      /^(https:\/\/rurove\/index|file:.*status-)/.test(candidate.url()),
    );
    if (page) return page;
  }
  return null;
};

/** Into the microphone, where there is one. */
export const HUMMED_HZ = 440;

/** A display, a local service with its example data and a folder for the member's profile, all of this test's own. */
export const prepareDesk = async () => {
  const folder = await mkdtemp(join(tmpdir(), "rurove-e2e-"));
  const display = await startVirtualDisplay();
  const service = await startLocalService({ port: 0, dataFolder: join(folder, "service"), fresh: true });
  const systemBrowser = await createSystemBrowser(folder);
  /** With their pages, as soon as they have any. */
  const running = new Map<ChildProcess, () => Page[]>();
  let sound: VirtualSound | undefined;

  const xdotool = async (...args: string[]): Promise<string> => {
    const env = { ...process.env, DISPLAY: display.name };
    try {
      return (await promisify(execFile)("xdotool", args, { env, timeout: PATIENCE_MS })).stdout.trim();
    } catch (error) {
      // A window went just while it was looked at.
      if (/BadWindow/.test(String(error))) return xdotool(...args);
      throw error;
    }
  };

  const open = async (options: Partial<LaunchOptions> = {}): Promise<Application> => {
    const port = await freePort();
    const child = launchApplication({
      service: service.origin,
      profile: join(folder, "profile"),
      display: display.name,
      ...options,
      env: { RUROVE_DEBUG_PORT: String(port), ...systemBrowser.env, ...sound?.env, ...options.env },
    });
    running.set(child, () => []);
    child.once("exit", () => running.delete(child));
    let browser: Browser;
    /** The window has asked the application whether it may close. */
    let closeHeard = false;
    // The application answers its dialogs itself; without a listener Playwright would answer first.
    const listen = (page: Page) =>
      page.on("dialog", (dialog) => {
        closeHeard ||= dialog.type() === "beforeunload";
      });
    const findPage = async () => {
      for (const deadline = Date.now() + PATIENCE_MS; ; await browser.close()) {
        browser = await connect(port, child);
        for (const context of browser.contexts()) {
          context.setDefaultTimeout(PATIENCE_MS);
          context.on("page", listen);
        }
        pagesOf(browser).forEach(listen);
        const page = await mainPage(browser);
        if (page) return page;
        const others = pagesOf(browser).map((other) => other.url());
        if (Date.now() > deadline) throw new Error(`The main window shows no page, only ${others.join()}.`);
      }
    };
    const page = await findPage();
    if (running.has(child)) running.set(child, () => pagesOf(browser));

    const inFront = () => xdotool("getactivewindow").catch(() => "no window");
    /** Keys reach only the window that has the focus, which a new one gets in its own time. */
    const focus = async (): Promise<string> => {
      for (const deadline = Date.now() + PATIENCE_MS; ; ) {
        const found = await xdotool("search", "--sync", "--onlyvisible", "--class", "RUROVE");
        const windows = found.split("\n");
        await xdotool("windowactivate", "--sync", windows[0] ?? "");
        const active = await inFront();
        if (windows.includes(active)) return active;
        if (Date.now() > deadline) throw new Error(`The focus stays with ${active} instead of ${windows}.`);
      }
    };

    return {
      process: child,
      page,
      pages: () => pagesOf(browser),
      findPage,
      async quit() {
        const exit = once(child, "exit");
        const window = await focus();
        closeHeard = false;
        // By itself: tied to a window that is gone at once, the keys would stay pressed.
        await xdotool("key", "alt+F4");
        const ended = await Promise.race([exit, sleep(PATIENCE_MS, null)]);
        if (ended) return ended[0];
        throw new Error(
          `Still running after Alt+F4. The key was for window ${window}, in front is ${await inFront()}. The window ` +
            `has ${closeHeard ? "asked" : "never asked"} whether it may close.`,
        );
      },
    };
  };

  return {
    folder,
    display: display.name,
    service: service.origin,
    open,
    systemBrowser,
    /** Works the desktop from outside the application: real keys, real clicks, real windows. */
    xdotool,
    /** Speaker and microphone, hummed into, for every application that opens from now on; else there are none. */
    async startSound(format?: SoundFormat): Promise<VirtualSound> {
      if (!sound) {
        sound = await startVirtualSound(folder, format);
        await sound.playTone(HUMMED_HZ, "voice");
      }
      return sound;
    },
    /** The addresses of all open pages, with what they say. */
    shownPages: () =>
      Promise.all(
        [...running.values()]
          .flatMap((pages) => pages())
          .map(async (page) => `${page.url()}: ${await wordsOf(page)}`),
      ),
    /** Moves the service into any state of the real world. */
    async lever(path: string, body: object = {}) {
      const response = await fetch(`${service.origin}/_control/${path}`, {
        method: "POST",
        headers: { "content-type": "application/json" },
        body: JSON.stringify(body),
      });
      if (!response.ok) throw new Error(`The service refused ${path}: ${await response.text()}`);
      return response.json();
    },
    /** After `lever("fault", …)`: the service answers everything again. */
    endFaults: () => fetch(`${service.origin}/_control/fault`, { method: "DELETE" }),
    /** What the service was asked for lately, from the oldest. */
    async requests(): Promise<ServiceRequest[]> {
      const log = await fetch(`${service.origin}/_control/log`);
      const { requests }: { requests: ServiceRequest[] } = await log.json();
      return requests.filter(({ path }) => path !== "/_control/log");
    },
    async dispose() {
      for (const child of running.keys()) child.kill("SIGKILL");
      await sound?.dispose();
      await service.close();
      display.dispose();
      // The browser may still be writing its last files.
      await rm(folder, { recursive: true, force: true, maxRetries: 20, retryDelay: 100 });
    },
  };
};

export type Desk = Awaited<ReturnType<typeof prepareDesk>>;
