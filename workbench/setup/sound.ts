import { execFile } from "node:child_process";
import { once } from "node:events";
import { mkdir, writeFile } from "node:fs/promises";
import { join } from "node:path";
import { setTimeout as sleep } from "node:timers/promises";
import { promisify } from "node:util";
import { spawnTied } from "./spawn-tied";
import { ensureTools } from "./tools";

const START_TIMEOUT_MS = 60_000;
/**
 * The speaker plays into the void; what is played to `voice` is heard by the microphone. Without `norewinds` they take
 * blocks of two seconds, and whoever begins to listen misses the rest of one.
 */
const DEVICES = [
  "module-native-protocol-unix",
  "module-null-sink sink_name=speaker norewinds=1",
  "module-null-sink sink_name=voice norewinds=1",
  "module-remap-source source_name=microphone master=voice.monitor",
];

export type VirtualSound = Awaited<ReturnType<typeof startVirtualSound>>;

/** Of every device and program that asks for nothing else. */
export interface SoundFormat {
  rate: number;
  channels: number;
}

/** A sound server of its own. Programs find it by `env`. */
export const startVirtualSound = async (
  folder: string,
  { rate, channels }: SoundFormat = { rate: 44_100, channels: 2 },
) => {
  ensureTools("sound");
  const runtime = join(folder, "sound");
  await mkdir(runtime, { mode: 0o700 });
  const config = join(runtime, "daemon.conf");
  await writeFile(config, `default-sample-rate = ${rate}\ndefault-sample-channels = ${channels}\n`);
  const env = { XDG_RUNTIME_DIR: runtime, PULSE_CONFIG: config };
  const options = { env: { ...process.env, ...env } };
  const modules = DEVICES.flatMap((device) => ["-L", device]);
  const server = spawnTied("pulseaudio", ["-n", "--exit-idle-time=-1", ...modules], {
    ...options,
    stdio: "ignore",
  });
  /** Asks or changes anything: volumes, what is plugged in, who plays. */
  const pactl = async (...args: string[]) =>
    (await promisify(execFile)("pactl", args, options)).stdout.trim();
  for (const deadline = Date.now() + START_TIMEOUT_MS; ; await sleep(50)) {
    try {
      await pactl("info");
      break;
    } catch (error) {
      if (server.exitCode !== null || Date.now() > deadline)
        throw new Error("The sound server did not start.", { cause: error });
    }
  }
  await pactl("set-default-sink", "speaker");
  await pactl("set-default-source", "microphone");
  return {
    env,
    pactl,
    /** The computer plays a tone, or somebody hums it, until the answer is called. */
    async playTone(hertz: number, to: "speaker" | "voice" = "speaker") {
      const id = await pactl("load-module", "module-sine", `sink=${to}`, `frequency=${hertz}`);
      return () => pactl("unload-module", id);
    },
    /** Until it has ended it writes to its folder. */
    async dispose() {
      const ended = server.exitCode ?? server.signalCode ?? once(server, "exit");
      server.kill();
      await ended;
    },
  };
};
