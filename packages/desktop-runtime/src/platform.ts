import type { ChildProcess } from "node:child_process";
import { once } from "node:events";
import type { Readable, Writable } from "node:stream";
import type * as Electron from "electron";
import { connectDevtools, type DevtoolsSession } from "./browser/devtools";
import { attachPages, type Pages } from "./browser/pages";
import { type Desk, plainDesk } from "./desk/desk";
import { createX11Desk } from "./desk/x11-desk";
import { createDownloads, type DownloadSource, type Downloads } from "./downloads/downloads";
import { type ByteServer, openByteServer } from "./ipc/byte-server";
import { whyRefused } from "./launch/oldest-browser";
import type { Gate } from "./network/gate";
import { createPageRights, type PageRights } from "./permissions/page-rights";
import { createSystemAudio, type SystemAudio } from "./permissions/system-audio";
import { createScreen } from "./system/screen";

/** Time for the browser to write down what it keeps for the pages. */
const END_DEADLINE_MS = 5000;

/** Everything that exists only once the browser runs. */
export interface Platform {
  readonly browser: DevtoolsSession;
  readonly pages: Pages;
  readonly desk: Desk;
  readonly screen: Awaited<ReturnType<typeof createScreen>>;
  readonly rights: PageRights;
  readonly systemAudio: SystemAudio;
  readonly downloads: Downloads;
  readonly byteServer: ByteServer;
  readonly gate: Gate;
  /** The pages are now written in this language. */
  speaks(language: string): void;
  /** Fails when the browser ends before it has shown a page. */
  readonly started: Promise<unknown>;
}

export interface PlatformOptions {
  readonly application: string;
  readonly gate: Gate;
  readonly headless: boolean;
  /** Where files stay until they have a place of their own. */
  readonly downloadFolder: string;
  readonly speaks: (language: string) => void;
  /** Where the displays are remembered. */
  readonly displaysFile: string;
  /** The page that a frame belongs to. */
  readonly sourceOf: (frameId: string) => DownloadSource | null;
  /** That process shows a dialog, which belongs to the page's window. */
  readonly keepInFront: (pid: number, contents: Electron.WebContents) => void;
}

const openDesk = (headless: boolean, pid = 0): Desk | Promise<Desk> => {
  const display = process.platform === "linux" && process.env.DISPLAY;
  return display && !headless ? createX11Desk(display, pid) : plainDesk;
};

/** What the browser wrote last before it ended, which is the only place where it says why. */
const lastWords = (errors: Readable) => {
  let text = "";
  errors.on("data", (part) => {
    text = (text + part).slice(-2000);
  });
  return () => text;
};

/** It tells its version only with its first page. By then the application has made its window. */
const refuseOldBrowser = async (browser: DevtoolsSession, browserProcess: ChildProcess): Promise<void> => {
  // Why it has ended, if it has, is told elsewhere.
  const { product } = await browser.send("Browser.getVersion").catch(() => ({ product: "" }));
  const reason = whyRefused(browserProcess.spawnfile, product);
  if (!reason) return;
  // Its empty window would appear beside the message.
  browserProcess.kill();
  throw new Error(`It needs ${reason}.`);
};

export const connectPlatform = async (
  browserProcess: ChildProcess,
  {
    application,
    gate,
    speaks,
    headless,
    downloadFolder,
    displaysFile,
    sourceOf,
    keepInFront,
  }: PlatformOptions,
): Promise<Platform> => {
  const [, , errors, input, output] = browserProcess.stdio;
  const reason = lastWords(errors as Readable);
  const ended = once(browserProcess, "exit").then(() => {
    throw new Error(`The browser ended before it was ready.\n${reason()}`);
  });

  const devtools = connectDevtools(output as Readable, input as Writable);
  const pages = attachPages(devtools);
  const started = Promise.race([
    Promise.all([pages.first, refuseOldBrowser(devtools.browser, browserProcess)]),
    ended,
  ]);
  const connect = async (): Promise<Platform> => {
    const [desk, byteServer] = await Promise.all([openDesk(headless, browserProcess.pid), openByteServer()]);
    const { browser } = devtools;
    gate.admit(byteServer.origin);
    const systemAudio = createSystemAudio(application, downloadFolder, browser);
    const rights = createPageRights(browser, systemAudio);
    const downloads = createDownloads(browser, downloadFolder, sourceOf, keepInFront);
    return {
      browser,
      pages,
      desk,
      rights,
      systemAudio,
      downloads,
      byteServer,
      gate,
      speaks,
      screen: await createScreen(
        pages.first.then(({ session }) => session),
        desk,
        displaysFile,
      ),
      started,
    };
  };
  const connected = connect();
  return Promise.race([connected, started.then(() => connected)]);
};

export const endBrowser = async (browserProcess: ChildProcess, platform: Platform | null): Promise<void> => {
  if (browserProcess.exitCode !== null || browserProcess.signalCode !== null) return;
  const ended = once(browserProcess, "exit");
  const timer = setTimeout(() => browserProcess.kill("SIGKILL"), END_DEADLINE_MS);
  if (platform) platform.browser.tell("Browser.close");
  else browserProcess.kill();
  await ended;
  clearTimeout(timer);
};
