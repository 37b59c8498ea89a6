import { build } from "esbuild";
import type { Page } from "playwright-core";
import { afterEach, expect, test } from "vitest";
import type { openCaptureSources } from "../apps/web/recording-engine/capture/open-capture-sources";
import type { startPcmCapture } from "../apps/web/recording-engine/pcm/start-pcm-capture";
import { type Desk, HUMMED_HZ, prepareDesk } from "../workbench/application/desk";
import { signIn } from "../workbench/application/sign-in";
import { explainFailures } from "./explain-failures";
import { press } from "./page-calls";

const SECONDS = 4;
/** Losses on a busy computer only show in minutes. */
const LONG_SECONDS = Number(process.env.SOUND_SECONDS ?? SECONDS);
/** Not a multiple of what is hummed into the microphone. */
const COMPUTER_HZ = 617;
/** A tone is resampled to within 100; a single sample too few or too many shows as 400 or more. */
const TOLERANCE = 200;

declare global {
  interface Window {
    recorder: { openCaptureSources: typeof openCaptureSources; startPcmCapture: typeof startPcmCapture };
  }
}

let desk: Desk;
afterEach(() => desk.dispose());
explainFailures(() => desk);

/** The recorder's own code, run in the packaged page without a screen around it. */
const installRecorder = async (page: Page) => {
  const engine = "../apps/web/recording-engine";
  const { outputFiles } = await build({
    stdin: {
      contents: `
        export { openCaptureSources } from "${engine}/capture/open-capture-sources";
        export { startPcmCapture } from "${engine}/pcm/start-pcm-capture";`,
      resolveDir: import.meta.dirname,
    },
    bundle: true,
    write: false,
    format: "iife",
    globalName: "recorder",
  });
  await page.evaluate(`${outputFiles[0]?.text} window.recorder = recorder;`);
};

/**
 * Records and looks at every sample. Tones follow from their own last samples: what remains beside that was cut,
 * doubled or disturbed.
 */
const record = (page: Page, mode: "mic-only" | "pc-and-mic", tones: number[], seconds: number) =>
  page.evaluate(
    async ([mode, tones, length, tolerance]) => {
      const factors = tones.reduce(
        (all, hertz) => {
          const tone = [1, -2 * Math.cos((2 * Math.PI * hertz) / 16_000), 1];
          return Array.from({ length: all.length + 2 }, (_, at) =>
            tone.reduce((sum, factor, back) => sum + factor * (all[at - back] ?? 0), 0),
          );
        },
        [1],
      );
      const last = factors.map(() => 0);
      const heard = {
        samples: 0,
        loudest: 0,
        gaps: [] as number[],
        /** At which tenths of a second. */
        disturbed: [] as number[],
      };
      const listen = (sample: number) => {
        last.unshift(sample);
        last.pop();
        heard.samples += 1;
        heard.loudest = Math.max(heard.loudest, sample);
        // The sound server's converters need a moment.
        if (heard.samples < 1_600) return;
        const rest = factors.reduce((sum, factor, back) => sum + factor * (last[back] as number), 0);
        const at = Math.floor(heard.samples / 1_600);
        if (Math.abs(rest) > tolerance && heard.disturbed.at(-1) !== at) heard.disturbed.push(at);
      };

      const micProcessing = { echoCancellation: false, noiseSuppression: false, autoGainControl: false };
      const session = await window.recorder.openCaptureSources(mode, { micProcessing });
      await new Promise<void>((resolve) => {
        const { stop } = window.recorder.startPcmCapture(
          session.stream,
          (pcm, { sampleStart, sampleEnd }) => {
            if (sampleStart !== heard.samples) heard.gaps.push(sampleStart);
            new Int16Array(pcm.buffer, pcm.byteOffset, sampleEnd - sampleStart).forEach(listen);
            if (heard.samples < length) return;
            stop();
            resolve();
          },
          (ms) => heard.gaps.push(ms),
        );
        // The page has something else to do for a while.
        setTimeout(() => {
          for (const end = performance.now() + 1_500; performance.now() < end; );
        }, 500);
      });
      session.stop();
      return heard;
    },
    [mode, tones, seconds * 16_000, TOLERANCE] as const,
  );

test.each([
  { rate: 44_100, channels: 1 },
  { rate: 48_000, channels: 2 },
])(
  "every sample heard at $rate Hz arrives, once and in its place; channels: $channels",
  // A virtual sound server is itself late now and then where all cores are busy. What we lose, we lose every time.
  { retry: 5, timeout: 300_000 + LONG_SECONDS * 2_000 },
  async (format) => {
    desk = await prepareDesk();
    const { pactl, playTone } = await desk.startSound(format);
    await playTone(COMPUTER_HZ);
    const { page } = await desk.open();
    await signIn(page);
    await installRecorder(page);

    const reader = page.waitForEvent("worker");
    const voice = await record(page, "mic-only", [HUMMED_HZ], SECONDS);
    expect((await reader).url()).toMatch(/pcm-worklet\.js$/);
    expect(voice).toMatchObject({
      gaps: [],
      disturbed: [],
      loudest: expect.closeTo(16_384, -2),
    });

    // The computer's own sound is only given to whoever has just pressed something.
    await press(page);
    const both = await record(page, "pc-and-mic", [HUMMED_HZ, COMPUTER_HZ], LONG_SECONDS);
    expect(both).toMatchObject({
      gaps: [],
      disturbed: [],
    });
    expect(both.loudest).toBeGreaterThan(30_000);

    await page.evaluate(async () => {
      const onInterrupted = (code: string) => document.body.setAttribute("data-interrupted", code);
      await window.recorder.openCaptureSources("mic-only", { onInterrupted });
    });
    await pactl("unload-module", "module-remap-source");
    await page.locator("[data-interrupted=mic_ended]").waitFor();
  },
);
