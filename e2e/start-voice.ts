import { execFileSync, spawn } from "node:child_process";
import { once } from "node:events";
import { mkdir } from "node:fs/promises";
import { setTimeout as sleep } from "node:timers/promises";
import { ensureSoundServer } from "../workbench/setup/sound";

const SAMPLE_RATE = 48_000;
const SENTENCE_MS = 900;
/** Less of it, and the service takes two tones for one sentence. */
const BREATH_MS = 1300;

const tone = (hertz: number) =>
  Float32Array.from(
    { length: (SENTENCE_MS / 1000) * SAMPLE_RATE },
    (_, at) => 0.5 * Math.sin((2 * Math.PI * hertz * at) / SAMPLE_RATE),
  );

/** A sound server of the test's own, with a microphone that somebody speaks into and a speaker that nobody hears. */
export const startVoice = async (folder: string) => {
  ensureSoundServer();
  await mkdir(folder);
  const env = { XDG_RUNTIME_DIR: folder };
  const settings = { env: { ...process.env, ...env } };
  const modules = [
    "module-native-protocol-unix",
    "module-null-sink sink_name=speaker",
    "module-null-sink sink_name=voice",
    "module-remap-source source_name=microphone master=voice.monitor",
  ];
  const args = ["-n", "--exit-idle-time=-1", ...modules.flatMap((name) => ["-L", name])];
  const server = spawn("pulseaudio", args, { stdio: "ignore", ...settings });
  for (let tries = 0; ; tries += 1) {
    try {
      execFileSync("pactl", ["set-default-sink", "speaker"], { stdio: "ignore", ...settings });
      execFileSync("pactl", ["set-default-source", "microphone"], { stdio: "ignore", ...settings });
      break;
    } catch (error) {
      if (tries === 50) throw error;
      await sleep(100);
    }
  }

  return {
    env,
    /** The lines with these numbers, from 0, one after the other, when the service listens for tones. */
    async say(first: number, last = first) {
      for (let line = first; line <= last; line += 1) {
        const format = ["--playback", "--format=float32le", "--channels=1", `--rate=${SAMPLE_RATE}`];
        const player = spawn("pacat", [...format, "--device=voice"], {
          stdio: ["pipe", "ignore", "ignore"],
          ...settings,
        });
        player.stdin.end(Buffer.from(tone(400 + 50 * line).buffer));
        await once(player, "exit");
        await sleep(BREATH_MS);
      }
    },
    end: () => server.kill(),
  };
};
