import { execFile, spawn } from "node:child_process";
import { promisify } from "node:util";

const run = promisify(execFile);

/** Names of devices are read as they are, all other words in English. */
const environment = () => ({ ...process.env, LC_ALL: "C.UTF-8", LANGUAGE: "" });

const RETRY_MS = 2000;
/** Most computers that have no server never get one. */
const LONGEST_RETRY_MS = 60_000;

/** Clients come and go with every question that we put to the server; what they play and record is told apart. */
const isAboutSound = (events: string): boolean => / on (sink|source|server)/.test(events);

/**
 * Where there is a server, says so at once and tells of every event until the pipe to it closes, which it also does
 * when this process is killed; then nothing that carries the given name stays in the user's sound server.
 */
const FOLLOW = `pactl info >/dev/null 2>&1 || exit
echo
pactl subscribe & exec >&-
read -r _
kill $! 2>/dev/null
pactl list short modules 2>/dev/null | while read -r id rest; do
  case "$rest" in *"$0"*) pactl unload-module "$id" 2>/dev/null;; esac
done`;

/** What the server has of one kind, by its properties' names. */
export type SoundObject = Readonly<Record<string, string>> & { readonly id: string };

export interface SoundState {
  readonly defaultSink: string;
  /** For example of "Sink", "Source Output" or "Module". */
  all(kind: string): SoundObject[];
}

const readObjects = (text: string): (SoundObject & { kind: string })[] =>
  text.split(/\n\n(?=\S)/).flatMap((block) => {
    const [, kind, id] = /^(.+) #(\d+)/.exec(block) ?? [];
    if (!kind || !id) return [];
    const properties = Array.from(
      block.matchAll(/^\t\t?(\w[^:=\n]*?)(?:: | = )"?(.*?)"?$/gm),
      ([, name, value]) => [name, value],
    );
    return [{ ...Object.fromEntries(properties), kind, id }];
  });

export const soundServer = {
  async ask(...question: string[]): Promise<string> {
    const { stdout } = await run("pactl", question, { env: environment(), maxBuffer: 1 << 26 });
    return stdout.trim();
  },

  async read(): Promise<SoundState> {
    const [objects, defaultSink] = await Promise.all([this.ask("list"), this.ask("get-default-sink")]);
    const all = readObjects(objects);
    return { defaultSink, all: (wanted) => all.filter(({ kind }) => kind === wanted) };
  },

  /** Servers are restarted, and some start only after the application. */
  follow(name: string, heard: { came(late: boolean): void; changed(): void; went(): void }): void {
    let late = false;
    let retryMs = RETRY_MS;
    const connect = () => {
      const follower = spawn("sh", ["-c", FOLLOW, name], {
        // A signal from the terminal is for the application, which may want to stay.
        detached: true,
        stdio: ["pipe", "pipe", "ignore"],
        env: environment(),
      });
      follower.on("error", () => {});
      follower.stdin.on("error", () => {});
      follower.unref();
      follower.stdout.once("data", () => {
        retryMs = RETRY_MS;
        heard.came(late);
      });
      follower.stdout.on("data", (events) => {
        if (isAboutSound(String(events))) heard.changed();
      });
      follower.stdout.once("close", () => {
        follower.stdin.end();
        late = true;
        heard.went();
        setTimeout(connect, retryMs).unref();
        retryMs = Math.min(2 * retryMs, LONGEST_RETRY_MS);
      });
    };
    connect();
  },
};
