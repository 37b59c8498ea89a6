import { spawn } from "node:child_process";
import { once } from "node:events";
import { setTimeout as sleep } from "node:timers/promises";
import { startVirtualSound } from "../workbench/setup/sound";

const SAMPLE_RATE = 48_000;
const SENTENCE_MS = 900;
/**
 * With less than 1.2 s the service takes two tones for one sentence. A busy machine hears a tone later than it was hummed,
 * and a pause right after the breath leaves nothing to make up for that.
 */
const BREATH_MS = 1600;

const tone = (hertz: number) =>
  Float32Array.from(
    { length: (SENTENCE_MS / 1000) * SAMPLE_RATE },
    (_, at) => 0.5 * Math.sin((2 * Math.PI * hertz * at) / SAMPLE_RATE),
  );

/** A microphone that somebody speaks into, and a speaker that nobody hears. */
export const startVoice = async (folder: string) => {
  const { env, pactl, dispose } = await startVirtualSound(folder);
  return {
    env,
    /** The lines with these numbers, from 0, one after the other, when the service listens for tones. */
    async say(first: number, last = first) {
      for (let line = first; line <= last; line += 1) {
        const format = ["--playback", "--format=float32le", "--channels=1", `--rate=${SAMPLE_RATE}`];
        const player = spawn("pacat", [...format, "--device=voice"], {
          stdio: ["pipe", "ignore", "ignore"],
          env: { ...process.env, ...env },
        });
        player.stdin.end(Buffer.from(tone(400 + 50 * line).buffer));
        await once(player, "exit");
        await sleep(BREATH_MS);
      }
    },
    /** Sound cards sleep with their computer: nothing is heard meanwhile, and nothing of it comes late. */
    async setAsleep(isAsleep: boolean) {
      for (const card of ["speaker", "voice"]) await pactl("suspend-sink", card, isAsleep ? "1" : "0");
    },
    isMicrophoneOpen: async () => /\tmicrophone\t.*RUNNING/.test(await pactl("list", "sources", "short")),
    end: dispose,
  };
};
