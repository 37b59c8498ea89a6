import { execFile } from "node:child_process";
import { rm, writeFile } from "node:fs/promises";
import { join } from "node:path";
import { promisify } from "node:util";
import { afterAll, beforeAll, expect, test } from "vitest";
import { commonMessagesJa } from "../apps/web/messages/ja/common";
import { desktopOverlayJa } from "../apps/web/messages/ja/desktop-overlay";
import type { Application } from "../workbench/application/desk";
import { signIn } from "../workbench/application/sign-in";
import { openNetwork } from "./open-network";
import { pressStart } from "./open-recording";
import { startVoice } from "./start-voice";
import { useDesk } from "./use-application";
import { listenForTones, writtenLines } from "./written-lines";

const { live, sessions } = commonMessagesJa;
const { system_audio_missing: withoutPcAudio } = desktopOverlayJa.common.live.lifecycle.errors;

const desk = useDesk();
let voice: Awaited<ReturnType<typeof startVoice>>;
let network: Awaited<ReturnType<typeof openNetwork>>;
let application: Application;

beforeAll(async () => {
  voice = await startVoice(desk.folder);
  network = await openNetwork(desk.service);
  await listenForTones(desk);
  const answer = { websocket_url: `ws://${network.address}/speech` };
  await desk.lever("fault", { path: "stt/temp-key", times: 999, answer });
  const PATH = `${await refusingSoundServer()}:${process.env.PATH}`;
  application = await desk.open({ env: { ...voice.env, PATH }, service: `http://${network.address}` });
  await signIn(application.page);
});
afterAll(() => {
  network.close();
  return voice.end();
});

const refusal = () => join(desk.folder, "makes-no-inputs");

/** As long as that file is there, the application gets nothing new from its sound server. */
const refusingSoundServer = async () => {
  const { stdout } = await promisify(execFile)("which", ["pactl"]);
  const script = `#!/bin/sh\n[ "$1" = load-module ] && [ -e ${refusal()} ] && exit 1\nexec ${stdout.trim()} "$@"\n`;
  await writeFile(join(desk.folder, "pactl"), script, { mode: 0o755 });
  return desk.folder;
};

const loseSystemAudio = async () => {
  await writeFile(refusal(), "");
  const env = { ...process.env, ...voice.env };
  const { stdout } = await promisify(execFile)("pactl", ["list", "short", "modules"], { env });
  for (const [id] of stdout.matchAll(/^\d+(?=.*rurove)/gm))
    await promisify(execFile)("pactl", ["unload-module", id], { env }).catch(() => {});
};

test("a recording goes on with what can be heard, and pauses without a network", async () => {
  const { page } = application;
  const press = (name: string) =>
    page.locator("[data-live-transport]").getByRole("button", { name, exact: true }).click();
  const inState = (state: string) => page.locator(`[data-live-transport=${state}]`).waitFor();
  await page.getByRole("button", { name: sessions.startLive }).first().click();
  await pressStart(page);
  await voice.say(0);

  await loseSystemAudio();
  await inState("interrupted");
  await press(live.resume);
  await inState("recording");
  const notice = page.getByText(live.resumedWithoutPcAudio);
  await notice.waitFor();
  await voice.say(1);
  const retry = page.getByRole("button", { name: live.retryPcAudio });
  await retry.click();
  await page.getByText(withoutPcAudio).waitFor();
  await rm(refusal());
  await retry.click();
  await notice.waitFor({ state: "detached" });
  await page.locator("[data-source-picker]:focus").waitFor();

  network.lose();
  await voice.say(2);
  await press(live.pause);
  await inState("paused");
  expect(await voice.isMicrophoneOpen()).toBe(false);
  await voice.say(10);
  network.comeBack();
  await press(live.resume);
  await inState("recording");
  await voice.say(3);
  await press(live.stop);
  await page.waitForURL(/\/review$/);
  const meeting = page.url().split("/").at(-2) as string;
  expect(await writtenLines(page, meeting)).toEqual([0, 1, 2, 3]);
});
