import { mkdirSync, readFileSync, readlinkSync, symlinkSync, unlinkSync } from "node:fs";
import { connect, createServer, type Server } from "node:net";
import { tmpdir } from "node:os";
import { join } from "node:path";

/** How long a second start waits for the first one to take its message. */
const NOTICE_DEADLINE_MS = 1000;

/** What a second start tells the first. */
export interface SecondInstance {
  readonly argv: string[];
  readonly workingDirectory: string;
}

export interface InstanceLock {
  /** False when another process already runs on this folder. */
  readonly owned: boolean;
  /** For the owner: hears of every later start. */
  listen(heard: (other: SecondInstance) => void): void;
  /** Lets the next start own the folder. */
  release(): void;
  /** For a later start: settles when the owner knows of it, or does not answer. */
  notify(message: SecondInstance): Promise<void>;
}

/** A process id alone may belong to somebody else by now; together with the start time it names one process. */
const processName = (pid: number | string): string | null => {
  try {
    if (process.platform !== "linux") return process.kill(Number(pid), 0) ? `${pid}` : null;
    const fields = readFileSync(`/proc/${pid}/stat`, "utf8").split(") ").at(-1)?.split(" ");
    // A process that has ended stays listed until whoever started it takes note; in a container that may be never.
    return fields?.[0] === "Z" ? null : `${pid}-${fields?.[19]}`;
  } catch {
    return null;
  }
};

const isRunning = (name: string): boolean => processName(name.split("-")[0] ?? "") === name;

/** Some versions of Node.js leave a link whose target does not exist where it is when asked for `rm`. */
const removeLink = (path: string): void => {
  try {
    unlinkSync(path);
  } catch {
    // Another start was faster, or it belongs to somebody else.
  }
};

const acquire = (path: string): boolean => {
  const own = processName(process.pid) ?? `${process.pid}`;
  for (let attempt = 0; attempt < 2; attempt += 1) {
    try {
      // A link is made whole or not at all, and can say who made it.
      symlinkSync(own, path);
      return true;
    } catch (error) {
      if ((error as NodeJS.ErrnoException).code !== "EEXIST") throw error;
      if (isRunning(readlinkSync(path))) return false;
      removeLink(path);
    }
  }
  return false;
};

/** Outside the folder, because the name of a socket has to be short. */
const socketPath = (folder: string): string => {
  // Read only now: the browser's start would wait longer for it than for all other modules.
  const { createHash } = process.getBuiltinModule("node:crypto");
  const name = `rurove-${createHash("sha256").update(folder).digest("hex").slice(0, 24)}`;
  return process.platform === "win32"
    ? `\\\\.\\pipe\\${name}`
    : join(process.env.XDG_RUNTIME_DIR || tmpdir(), name);
};

const hear = (socket: string, heard: (other: SecondInstance) => void): Server => {
  const server = createServer((other) => {
    let text = "";
    other.setEncoding("utf8");
    other.on("data", (part) => {
      text += part;
    });
    other.on("error", () => {});
    other.on("end", () => {
      other.end();
      try {
        heard(JSON.parse(text));
      } catch {
        // Not a start of this application.
      }
    });
  });
  server.on("error", () => {});
  return server.listen(socket).unref();
};

export const takeInstanceLock = (folder: string): InstanceLock => {
  mkdirSync(folder, { recursive: true, mode: 0o700 });
  const link = join(folder, "instance.lock");
  let owned = acquire(link);
  let server: Server | null = null;

  const release = () => {
    if (!owned) return;
    owned = false;
    server?.close();
    removeLink(link);
  };
  process.once("exit", release);

  return {
    get owned() {
      return owned;
    },
    release,
    listen(heard) {
      if (server) return;
      const socket = socketPath(folder);
      // Whoever had it before us and was killed has left it.
      removeLink(socket);
      server = hear(socket, heard);
    },

    notify: (message) =>
      new Promise((resolve) => {
        const owner = connect(socketPath(folder), () => owner.end(JSON.stringify(message)));
        owner.setTimeout(NOTICE_DEADLINE_MS, () => owner.destroy());
        owner.on("error", () => {});
        owner.on("close", () => resolve());
        owner.resume();
      }),
  };
};
