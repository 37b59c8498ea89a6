import { mkdtemp, rm, writeFile } from "node:fs/promises";
import { createRequire } from "node:module";
import { tmpdir } from "node:os";
import { join } from "node:path";
import type * as Electron from "electron";
import { buildRuntime } from "../../tooling/build-runtime";

export interface TestPage {
  readonly window: Electron.BrowserWindow;
  /** Runs a script in the page, as if the user had just used it, and answers its result. */
  run(script: string): Promise<unknown>;
}

const POLICY =
  "default-src 'none'; script-src 'self'; frame-src blob:; media-src rurove-media:; object-src 'none'";

/** The built module on a real browser with a fresh profile, as an application would find it. */
export const startElectron = async (...args: string[]) => {
  const folder = await mkdtemp(join(tmpdir(), "runtime-"));
  await buildRuntime(join(folder, "node_modules"));
  const main = join(folder, "main.js");
  await writeFile(main, 'require("electron");');
  process.argv = [process.execPath, main, `--user-data-dir=${join(folder, "user")}`, ...args];
  const electron: typeof Electron = createRequire(main)("electron");
  electron.protocol.registerSchemesAsPrivileged([{ scheme: "rurove-media", privileges: { stream: true } }]);
  await electron.app.whenReady();

  const session = electron.session.fromPartition("test");
  session.protocol.handle("rurove", ({ url }) => {
    const headers = { "content-type": "text/html", "content-security-policy": POLICY };
    return new Response(`<!doctype html><meta charset="utf-8"><title>${url}</title>`, { headers });
  });

  return {
    electron,
    session,
    folder,

    /** The preload script is given as its text. */
    async open(preload = "", options: Electron.BrowserWindowConstructorOptions = {}): Promise<TestPage> {
      const script = join(folder, "preload.js");
      await writeFile(script, preload);
      const window = new electron.BrowserWindow({
        ...options,
        webPreferences: { preload: script, partition: "test" },
      });
      await window.loadURL("rurove://app/index.html");
      window.webContents.debugger.attach();
      return {
        window,
        async run(expression) {
          const { result, exceptionDetails } = await window.webContents.debugger.sendCommand(
            "Runtime.evaluate",
            {
              expression,
              userGesture: true,
              awaitPromise: true,
              returnByValue: true,
            },
          );
          if (exceptionDetails) throw new Error(result.description);
          return result.value;
        },
      };
    },

    async end() {
      await new Promise((resolve) => {
        process.exit = resolve as never;
        electron.app.exit();
      });
      await rm(folder, { recursive: true, force: true });
    },
  };
};
