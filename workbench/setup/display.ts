import { execFile } from "node:child_process";
import { once } from "node:events";
import type { Readable } from "node:stream";
import { promisify } from "node:util";
import { openDisplay } from "../../packages/desktop-runtime/src/desk/x-display";
import { spawnTied } from "./spawn-tied";
import { ensureTools } from "./tools";

export interface Display {
  name: string;
  virtual: boolean;
  dispose(): void;
}

/** A screen of its own with a window manager: windows behave there as on a desk, and nobody's work is disturbed. */
export const startVirtualDisplay = async (size = "1400x900x24"): Promise<Display> => {
  ensureTools("display");
  // The server picks a free number itself and tells it once it accepts windows.
  const args = ["-displayfd", "3", "-screen", "0", size, "-nolisten", "tcp", "-noreset"];
  const server = spawnTied("Xvfb", args, {
    stdio: ["ignore", "ignore", "ignore", "pipe"],
    // A Ctrl-C in the terminal must not take the screen from an application that is still saving.
    detached: true,
  });
  const told = await Promise.race([
    once(server.stdio[3] as Readable, "data").then(([number]) => String(number).trim()),
    once(server, "exit").then(() => null),
  ]);
  if (told === null) throw new Error("The virtual display did not start.");
  const name = `:${told}`;
  const env = { ...process.env, DISPLAY: name };
  // With its first key a display changes keyboards, and a window manager then takes its keys anew: for a moment it has
  // none, and a key pressed just then reaches the window instead. So that key comes before the window manager.
  await promisify(execFile)("xdotool", ["key", "shift"], { env });
  const manager = spawnTied("openbox", [], { stdio: "ignore", detached: true, env });
  return {
    name,
    virtual: true,
    dispose() {
      manager.kill();
      server.kill();
    },
  };
};

/** The user's own display, or a virtual one where there is none. */
export const ensureDisplay = async (): Promise<Display> => {
  const name = process.env.DISPLAY ?? "";
  if (process.platform === "linux") {
    if (!name) return startVirtualDisplay();
    const { client } = await openDisplay(name).catch((error: Error) => {
      const reason = error.message || "no answer";
      throw new Error(
        `The display ${name} cannot be used (${reason}). For a virtual one:  env -u DISPLAY npm start`,
      );
    });
    client.stream.end();
  }
  return { name, virtual: false, dispose() {} };
};
