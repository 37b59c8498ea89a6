import { execFileSync, spawn, spawnSync } from "node:child_process";
import { mkdtempSync, rmSync } from "node:fs";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { setTimeout as sleep } from "node:timers/promises";
import { afterAll, beforeAll, expect, test } from "vitest";
import { startElectron } from "../testing/start-electron";

/** A sound server of our own, whose only output plays into the void. */
const folder = mkdtempSync(join(tmpdir(), "sound-"));
process.env.XDG_RUNTIME_DIR = folder;
const modules = ["module-native-protocol-unix", "module-null-sink sink_name=speaker"];
const server = spawn(
  "pulseaudio",
  ["-n", "--exit-idle-time=-1", ...modules.flatMap((name) => ["-L", name])],
  {
    stdio: "ignore",
  },
).on("error", () => {});

const pactl = (...args: string[]) => execFileSync("pactl", args, { encoding: "utf8", stdio: "pipe" });

const SAMPLE_RATE = 44_100;

/** Five seconds of 440 Hz. */
const playTone = () => {
  const samples = Float32Array.from({ length: 5 * SAMPLE_RATE }, (_, at) =>
    Math.sin((2 * Math.PI * 440 * at) / SAMPLE_RATE),
  );
  const args = ["--playback", "--format=float32le", "--channels=1", `--rate=${SAMPLE_RATE}`];
  const player = spawn("pacat", args, { stdio: ["pipe", "ignore", "ignore"] });
  // Stopped before it has heard everything.
  player.stdin.on("error", () => {});
  player.stdin.end(Buffer.from(samples.buffer));
  return player;
};

let runtime: Awaited<ReturnType<typeof startElectron>>;

beforeAll(async () => {
  for (let tries = 0; tries < 50; tries += 1) {
    try {
      pactl("info");
      break;
    } catch {
      await sleep(50);
    }
  }
  runtime = await startElectron("--headless");
});
afterAll(async () => {
  await runtime.end();
  server.kill();
  rmSync(folder, { recursive: true, force: true });
});

/** Desktops with another sound server have the client only, and theirs must be left alone. */
const hasServer = spawnSync("which", ["pulseaudio"]).status === 0;

test.runIf(hasServer)(
  "a page hears what the computer plays, through an input that is in no list",
  async () => {
    const page = await runtime.open();
    runtime.session.setDisplayMediaRequestHandler(({ frame }, callback) =>
      callback({ audio: "loopback", video: frame ?? undefined }),
    );
    const tone = playTone();
    const [kinds, loudness, listed] = (await page.run(`(async () => {
    const stream = await navigator.mediaDevices.getDisplayMedia({ audio: true, video: true });
    const context = new AudioContext();
    const meter = context.createAnalyser();
    context.createMediaStreamSource(stream).connect(meter);
    const samples = new Float32Array(meter.fftSize);
    let loudness = 0;
    for (let tries = 0; tries < 40 && loudness < 0.1; tries += 1) {
      await new Promise((resolve) => setTimeout(resolve, 50));
      meter.getFloatTimeDomainData(samples);
      loudness = Math.max(...samples);
    }
    const inputs = await navigator.mediaDevices.enumerateDevices();
    return [stream.getTracks().map(({ kind }) => kind), loudness, inputs.some(({ label }) => /system audio/.test(label))];
  })()`)) as [string[], number, boolean];
    tone.kill();
    expect(kinds).toEqual(["audio", "video"]);
    expect(loudness).toBeGreaterThan(0.1);
    expect(listed).toBe(false);
  },
);
