import { spawn } from "node:child_process";
import { win32 } from "node:path";

export const SQUIRREL_STARTUP_TIMEOUT_MS = 10_000;

const SHORTCUT_COMMANDS: Readonly<Record<string, string>> = {
  "--squirrel-install": "--createShortcut",
  "--squirrel-updated": "--createShortcut",
  "--squirrel-uninstall": "--removeShortcut",
};

export interface InstallerStartup {
  readonly platform: NodeJS.Platform;
  readonly packaged: boolean;
  readonly argv: readonly string[];
  readonly executable: string;
  quit(): void;
  /** Takes back what the application registered with the system. */
  unregister(): void;
  runShortcutCommand(command: string, executable: string): Promise<void>;
}

/**
 * The Windows installer starts the application to let it arrange its shortcuts. True when it did: then this
 * process quits and must do nothing else.
 */
export const handleSquirrelStartup = (startup: InstallerStartup): boolean => {
  if (startup.platform !== "win32" || !startup.packaged) return false;
  const event = startup.argv[1] ?? "";
  if (event === "--squirrel-obsolete") {
    startup.quit();
    return true;
  }
  const command = Object.hasOwn(SHORTCUT_COMMANDS, event) && SHORTCUT_COMMANDS[event];
  if (!command) return false;
  if (event === "--squirrel-uninstall") startup.unregister();
  // The installer waits for this process: it quits whether or not the shortcut could be changed.
  startup.runShortcutCommand(command, startup.executable).then(startup.quit, startup.quit);
  return true;
};

/** The update program stands beside the versioned folder that holds the running executable. */
export const runShortcutCommand = (command: string, executable: string): Promise<void> =>
  new Promise((resolve, reject) => {
    const program = win32.join(win32.dirname(executable), "..", "Update.exe");
    const update = spawn(program, [command, win32.basename(executable)], {
      stdio: "ignore",
      windowsHide: true,
      timeout: SQUIRREL_STARTUP_TIMEOUT_MS,
    });
    update.once("error", reject);
    update.once("exit", (code) =>
      code === 0 ? resolve() : reject(new Error(`Update.exe ended with ${code}`)),
    );
  });
