import { type ChildProcess, execFileSync, spawn, spawnSync } from "node:child_process";
import { once } from "node:events";
import { mkdtempSync, rmSync, writeFileSync } from "node:fs";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { afterAll, beforeAll, expect, test, vi } from "vitest";
import { startElectron, type TestPage } from "../testing/start-electron";
import { playedSinks } from "./system-audio";

vi.setConfig({ testTimeout: 60_000, hookTimeout: 60_000 });

/** A sound server of our own, whose only output plays into the void. */
const folder = mkdtempSync(join(tmpdir(), "sound-"));
process.env.XDG_RUNTIME_DIR = folder;

const pactl = (...args: string[]) => execFileSync("pactl", args, { encoding: "utf8", stdio: "pipe" }).trim();
const PATIENCE = { timeout: 20_000 };

let server: ChildProcess;
const startServer = async () => {
  // One that was killed leaves its lock behind.
  rmSync(join(folder, "pulse"), { recursive: true, force: true });
  const modules = ["module-native-protocol-unix", "module-null-sink sink_name=speaker"];
  server = spawn("pulseaudio", ["-n", "--exit-idle-time=-1", ...modules.flatMap((name) => ["-L", name])], {
    stdio: "ignore",
  }).on("error", () => {});
  await vi.waitFor(() => pactl("info"), PATIENCE);
};

const SAMPLE_RATE = 44_100;

/** A minute of 440 Hz. */
const playTone = () => {
  const samples = Float32Array.from({ length: 60 * SAMPLE_RATE }, (_, at) =>
    Math.sin((2 * Math.PI * 440 * at) / SAMPLE_RATE),
  );
  const args = [
    "--playback",
    "--latency-msec=50",
    "--format=float32le",
    "--channels=1",
    `--rate=${SAMPLE_RATE}`,
  ];
  const player = spawn("pacat", args, { stdio: ["pipe", "ignore", "ignore"] });
  // Stopped before it has heard everything.
  player.stdin.on("error", () => {});
  player.stdin.end(Buffer.from(samples.buffer));
  return player;
};

/** Devices are plugged in and pulled out. */
const plug = (module: string, ...args: string[]) => {
  const id = pactl("load-module", module, ...args);
  return () => pactl("unload-module", id);
};

let runtime: Awaited<ReturnType<typeof startElectron>>;
let page: TestPage;

/** Desktops with another sound server have the client only, and theirs must be left alone. */
const hasServer = spawnSync("which", ["pulseaudio"]).status === 0;

beforeAll(async () => {
  if (!hasServer) return;
  await startServer();
  runtime = await startElectron("--headless");
  page = await runtime.open();
  runtime.session.setPermissionRequestHandler((_contents, _name, callback) => callback(true));
  runtime.session.setPermissionCheckHandler(() => true);
  runtime.session.setDisplayMediaRequestHandler(({ frame }, callback) =>
    callback({ audio: "loopback", video: frame ?? undefined }),
  );
  // Each capture goes by a name, and `loudness` is that of its latest moment.
  await page.run(`
    globalThis.captures = {};
    globalThis.listen = async (name, opening) => {
      const stream = await opening;
      const [track] = stream.getAudioTracks();
      captures[name]?.track.stop();
      const capture = (captures[name] = { track, loudness: 0, ended: false });
      track.addEventListener("ended", () => { capture.ended = true; });
      const sound = new MediaStreamTrackProcessor({ track }).readable.getReader();
      void (async () => {
        for (;;) {
          const { value, done } = await sound.read();
          if (done) return;
          const samples = new Float32Array(value.numberOfFrames);
          value.copyTo(samples, { planeIndex: 0, format: "f32-planar" });
          value.close();
          capture.loudness = Math.max(...samples);
        }
      })();
      return stream.getTracks().map(({ kind }) => kind);
    };
  `);
});
afterAll(async () => {
  if (hasServer) {
    await runtime.end();
    server.kill();
    await once(server, "exit");
  }
  // Whoever still asks for the server makes its folder anew, even while it is being removed.
  await vi.waitFor(() => rmSync(folder, { recursive: true, force: true }), PATIENCE);
});

const listenToSystem = () =>
  page.run(`listen("system", navigator.mediaDevices.getDisplayMedia({ audio: true, video: true }))`);
const microphone = () =>
  page.run(
    `listen("microphone", navigator.mediaDevices.getUserMedia({ audio: true })).catch(({ name }) => name)`,
  );
const loudness = () => page.run("captures.system.loudness");
const listed = () =>
  page.run(`navigator.mediaDevices.enumerateDevices()
    .then((devices) => devices.filter(({ kind }) => kind === "audioinput").map(({ label }) => label))`);

test.runIf(hasServer)(
  "a page hears what the computer plays, wherever and however softly it plays",
  async () => {
    const tone = playTone();
    expect(await listenToSystem()).toEqual(["audio", "video"]);
    // As loud as it is played. The moment in which the tone begins may end before its first crest.
    const becomesFull = () => expect.poll(loudness, PATIENCE).toBeCloseTo(1, 1);
    await becomesFull();

    pactl("set-sink-volume", "speaker", "30%");
    await becomesFull();

    const unplugHeadset = plug("module-null-sink", "sink_name=headset");
    pactl("set-default-sink", "headset");
    pactl("set-sink-mute", "speaker", "1");
    await becomesFull();
    unplugHeadset();
    pactl("set-sink-mute", "speaker", "0");
    await becomesFull();
    expect(await page.run("captures.system.track.readyState")).toBe("live");
    tone.kill();
  },
);

test("a headset that only the meeting uses is heard, and no sound twice", () => {
  const HARDWARE = "HARDWARE LATENCY";
  const objects: Record<string, { id: string; [property: string]: string }[]> = {
    Sink: [
      { id: "1", Name: "equalizer", Flags: "LATENCY" },
      { id: "2", Name: "speaker", Flags: HARDWARE },
      { id: "3", Name: "headset", Flags: HARDWARE },
      { id: "4", Name: "television", Flags: HARDWARE },
      { id: "5", Name: "into_a_microphone", Flags: "LATENCY" },
    ],
    "Sink Input": [
      { id: "1", Sink: "1", Client: "7" },
      { id: "2", Sink: "2", Client: "n/a" },
      { id: "3", Sink: "2", Client: "8", "node.link-group": "equalizer" },
      { id: "4", Sink: "3", Client: "9" },
      { id: "5", Sink: "5", Client: "9" },
    ],
  };
  const played = playedSinks({ defaultSink: "equalizer", all: (kind) => objects[kind] ?? [] });
  expect(played.map(({ Name }) => Name)).toEqual(["equalizer", "headset"]);
});

test.runIf(hasServer)("a microphone that is pulled out is not replaced by the computer's sound", async () => {
  const NAME = "Sine source at 600 Hz";
  const tone = playTone();
  await listenToSystem();
  expect(await listed()).toEqual([]);
  expect(await microphone()).toBe("NotFoundError");
  const pull = plug("module-sine-source", "frequency=600");
  await expect.poll(listed, PATIENCE).toContain(NAME);
  expect(pactl("get-default-source")).toBe("sine_input");
  expect(await microphone()).toEqual(["audio"]);
  pull();
  // Another program's microphone has been replaced as well.
  expect(pactl("get-default-source")).toMatch(/silence$/);
  await expect.poll(() => page.run("captures.microphone.ended"), PATIENCE).toBe(true);
  expect(await microphone()).toBe("NotFoundError");
  expect(await page.run("captures.system.track.readyState")).toBe("live");
  await expect.poll(loudness, PATIENCE).toBeGreaterThan(0.4);
  tone.kill();
});

test.runIf(hasServer)("a busy computer may take its time to make the input, and to open it", async () => {
  await page.run("Object.values(captures).forEach(({ track }) => track.stop())");
  await expect.poll(() => pactl("list", "short", "modules"), PATIENCE).not.toContain("rurove");
  const client = execFileSync("which", ["pactl"], { encoding: "utf8" }).trim();
  writeFileSync(join(folder, "pactl"), `#!/bin/sh\nsleep 1.8\nexec ${client} "$@"\n`, { mode: 0o755 });
  vi.stubEnv("PATH", `${folder}:${process.env.PATH}`);
  const opening = listenToSystem();
  await new Promise((resolve) => setTimeout(resolve, 500));
  // The page is busy as well, and opens the input some seconds after it is there.
  void page.run("for (const end = performance.now() + 17_000; performance.now() < end; );");
  expect(await opening).toEqual(["audio", "video"]);
  vi.unstubAllEnvs();
  const tone = playTone();
  await expect.poll(loudness, PATIENCE).toBeGreaterThan(0.4);
  expect(await page.run("captures.system.ended")).toBe(false);
  tone.kill();
});

test.runIf(hasServer)("nothing of ours stays in the sound server when nobody listens", async () => {
  await listenToSystem();
  expect(pactl("list", "short", "modules")).toContain("rurove");
  await page.run("Object.values(captures).forEach(({ track }) => track.stop())");
  await expect.poll(() => pactl("list", "short", "modules"), PATIENCE).not.toContain("rurove");
});

test.runIf(hasServer)("a sound server that starts anew is found again", async () => {
  const { desktopCapturer } = runtime.electron;
  const sources = async () => (await desktopCapturer.getSources({ types: ["screen"] })).length;
  await listenToSystem();
  server.kill("SIGKILL");
  await expect.poll(() => page.run("captures.system.ended"), PATIENCE).toBe(true);
  await expect.poll(sources, PATIENCE).toBe(0);
  await startServer();
  plug("module-sine-source", "frequency=600");
  await expect.poll(sources, PATIENCE).toBe(1);
  await expect.poll(listed, PATIENCE).not.toEqual([]);
  const tone = playTone();
  await listenToSystem();
  await expect.poll(loudness, PATIENCE).toBeGreaterThan(0.4);
  expect(await microphone()).toEqual(["audio"]);
  tone.kill();
});
