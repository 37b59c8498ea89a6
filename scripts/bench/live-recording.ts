import { setTimeout as sleep } from "node:timers/promises";
import { commonMessagesJa } from "../../apps/web/messages/ja/common";
import type { Application, Desk } from "../../workbench/application/desk";
import { openBareRecording } from "./bare-recording";
import { measurePageSize } from "./page-size";
import { measureShares } from "./processor-time";
import { measureWordDelay } from "./word-delay";

const WATCHED_MS = 20_000;
const TIMES = 5;
/** Until the browser has compiled what runs all the time, and cleared away what the talk in a hurry has left. */
const SETTLE_MS = 40_000;
/** Hours of talk take so many times less; the service can't talk faster. */
const SPEED = 100;
const CATCH_UP_MS = 15_000;

/** A meeting that is recorded as members do it, with its transcript on show; somebody hums into the microphone. */
export const measureLiveRecording = async (desk: Desk, application: Application) => {
  let { page } = application;
  await page.evaluate(() => {
    // Else the hum would be taken for noise.
    const processing = { echoCancellation: false, noiseSuppression: false, autoGainControl: false };
    localStorage.setItem("dk.live.micProcessing", JSON.stringify(processing));
    location.hash = "#/ja/meetings";
  });
  await page.getByRole("button", { name: commonMessagesJa.sessions.startLive }).first().click();
  await page.locator("[role=dialog] [data-audio-start]").click();
  const isRecording = () => page.locator("[data-live-transport=recording]").waitFor();
  await isRecording();

  const hear = async (hours: number) => {
    await desk.lever("speech", { speed: SPEED, close: 1006 });
    await sleep((hours * 3_600_000) / SPEED);
    await desk.lever("speech", { speed: 1, close: 1006 });
    // Meanwhile the page was busy with nothing but words, and everything else had to wait.
    await sleep(CATCH_UP_MS);
    await isRecording();
  };
  /** All processes of the application and of a bare window, in percent of a core, from the best ratio to the worst. */
  const compare = async () => {
    const size = await page.evaluate(() => [innerWidth, innerHeight] as const);
    // Whoever looks on gets a copy of every sound that the page sends, and that costs more than the sending.
    await page.context().browser()?.close();
    const bare = await openBareRecording(desk, size);
    await sleep(SETTLE_MS);
    const shares: { recording: number; bare: number; ratio: number }[] = [];
    while (shares.length < TIMES) {
      const both = [application.process.pid ?? 0, bare.pid ?? 0];
      const [recording = 0, least = 0] = await measureShares(both, WATCHED_MS);
      shares.push({ recording, bare: least, ratio: recording / least });
    }
    bare.kill();
    page = await application.findPage();
    return shares.toSorted((one, other) => one.ratio - other.ratio);
  };

  // From then on the window is full of words, and the latest minute of sound is kept to be sent again.
  await hear(0.5);
  const delay = await measureWordDelay(page);
  const shares = await compare();
  const before = await measurePageSize(page);
  await hear(3);
  const after = await measurePageSize(page);
  return { shares, delay, before, after };
};
