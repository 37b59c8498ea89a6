import { spawn } from "node:child_process";
import { dirname } from "node:path";
import { pathToFileURL } from "node:url";
import type * as Electron from "electron";
import { openBus } from "./bus";

/** What opens addresses and files in the application that the user chose for them. */
const OPENERS: Partial<Record<NodeJS.Platform, readonly [program: string, ...args: string[]]>> = {
  darwin: ["open"],
  win32: ["rundll32", "url.dll,FileProtocolHandler"],
};

/** A program that had to be started first may keep the opener running until it is closed. */
const OPENED_AFTER_MS = 3000;

const open = (target: string): Promise<string> =>
  new Promise((resolve) => {
    const [program, ...args] = OPENERS[process.platform] ?? ["xdg-open"];
    const opener = spawn(program, [...args, target], { detached: true, stdio: "ignore" });
    opener.unref();
    opener.once("error", () => resolve(`${program} is missing`));
    opener.once("exit", (code) => resolve(code === 0 ? "" : `${program} ended with ${code}`));
    setTimeout(resolve, OPENED_AFTER_MS, "").unref();
  });

const showInFileManager = async (path: string): Promise<void> => {
  const bus = await openBus("session");
  try {
    await bus.call({
      destination: "org.freedesktop.FileManager1",
      path: "/org/freedesktop/FileManager1",
      interface: "org.freedesktop.FileManager1",
      member: "ShowItems",
      signature: "ass",
      body: [[pathToFileURL(path).href], ""],
    });
  } finally {
    bus.close();
  }
};

export const shell = {
  async openExternal(url: string) {
    const failure = await open(url);
    if (failure) throw new Error(`Cannot open the address: ${failure}`);
  },

  /** Settles with the reason of a failure, or with an empty text. */
  openPath: open,

  showItemInFolder(path: string) {
    showInFileManager(path).catch(() => open(dirname(path)));
  },
} satisfies Partial<Electron.Shell>;
