import { type ChildProcess, spawn } from "node:child_process";
import { once } from "node:events";
import type { Readable } from "node:stream";
import { installSystemPackages, isInstalled } from "./system-packages";

export interface Display {
  name: string;
  virtual: boolean;
  dispose(): void;
}

const stop = (child: ChildProcess) => {
  if (child.exitCode === null) child.kill();
};

export const ensureDisplayTools = () => {
  const missing = ["Xvfb", "openbox", "xdotool"].some((tool) => !isInstalled(tool));
  if (process.platform === "linux" && missing) installSystemPackages("display", "A virtual display");
};

/** A screen of its own with a window manager: windows behave there as on a desk, and nobody's work is disturbed. */
export const startVirtualDisplay = async (size = "1400x900x24"): Promise<Display> => {
  ensureDisplayTools();
  // The server picks a free number itself and tells it once it accepts windows.
  const server = spawn("Xvfb", ["-displayfd", "3", "-screen", "0", size, "-nolisten", "tcp"], {
    stdio: ["ignore", "ignore", "ignore", "pipe"],
  });
  const told = await Promise.race([
    once(server.stdio[3] as Readable, "data").then(([number]) => String(number).trim()),
    once(server, "exit").then(() => null),
  ]);
  if (told === null) throw new Error("The virtual display did not start.");
  const name = `:${told}`;
  const manager = spawn("openbox", [], { stdio: "ignore", env: { ...process.env, DISPLAY: name } });
  const dispose = () => {
    stop(manager);
    stop(server);
  };
  process.once("exit", dispose);
  return { name, virtual: true, dispose };
};

export const ensureDisplay = async (): Promise<Display> =>
  process.platform !== "linux" || process.env.DISPLAY
    ? { name: process.env.DISPLAY ?? "", virtual: false, dispose() {} }
    : startVirtualDisplay();
